import type { FrameLocator } from 'playwright-core'

/** Whether the browser lets the page in the frame use all of these: "camera", "fullscreen". */
export const mayUse = (frame: FrameLocator, ...features: string[]): Promise<boolean> =>
  frame.locator('html').evaluate(({ ownerDocument }, names) => {
    const { featurePolicy } = ownerDocument as unknown as { featurePolicy: { allowsFeature(name: string): boolean } }
    return names.every((name) => featurePolicy.allowsFeature(name))
  }, features)
