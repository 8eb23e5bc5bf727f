/*
 * Reads a few entries, nested ones included, from the merged table of the brand that the tests run
 * with.
 */
import { Variables } from './Variables'

test("the brand's entries override the defaults, unset ones included", () => {
  expect(Variables.SelectionViewJSS.eventWrapper).toEqual({ display: 'flex', flex: undefined })
  // Strict, because `toEqual` would also pass if the undefined keys were missing.
  expect(Variables.TabsWidget.labelStyles).toStrictEqual({ borderTopWidth: undefined, width: undefined, flex: 1 })
  expect(Variables.CasinoGame.gameContainer.marginRight).toBe(16)
  expect(Variables.CasinoGame.aspectRatio.portrait).toBe(0.56)
  expect(Variables.LoginModal.twoFactorAuth.validDigits).toBe(7)
})
