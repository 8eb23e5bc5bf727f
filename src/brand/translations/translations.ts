/** Translation tables by name, each as parts in load order. The first part loads at boot. */
export const translations = {
  enUs: [async () => (await import('./firstTexts')).firstTexts, async () => (await import('./laterTexts')).laterTexts],
}
