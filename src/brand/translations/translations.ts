/** The tables by name, each in the order in which its parts are needed. The first part loads while the app boots. */
export const translations = {
  enUs: [async () => (await import('./firstTexts')).firstTexts, async () => (await import('./laterTexts')).laterTexts],
}
