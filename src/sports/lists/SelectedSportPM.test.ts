/*
 * Checks when a change of props makes the selector ask for another sport.
 */
import { SelectedSportPM } from './SelectedSportPM'

const sports = ['GOLF', 'TENNIS'].map((code) => ({ id: code, code, name: code }))

test.each([
  ['a sport of the list stays', 'tennis', sports, []],
  ['one that is gone gives way to the first', 'BOXING', sports, ['GOLF']],
  ['a cleared choice stays cleared', '', sports, []],
  ['without a list nothing changes', 'BOXING', [], []],
  ['the same sport changes nothing, whatever the list', 'SOCCER', sports, []],
])('%s', (_, activeSport, list, chosen) => {
  // Flattened, the calls give the codes asked for; an empty list means no call.
  const onSportChange = jest.fn()
  const pm = new SelectedSportPM({ activeSport: 'SOCCER', sports, onSportChange })
  pm.update({ activeSport, sports: list, onSportChange })
  expect(onSportChange.mock.calls.flat()).toEqual(chosen)
  // The fallback is only requested: "BOXING" stays selected until new props arrive.
  expect(pm.selectedSport).toBe(activeSport.toUpperCase())
})
