/** One flag, drawn in a square. The package has types for all flags together only. */
declare module 'country-flag-icons/string/1x1/*' {
  const svg: string
  export default svg
}
