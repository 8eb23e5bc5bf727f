/** Only browsers have a mouse. */
export function enableMouseScrolling(): void {}
