/** The file's URL on the web. */
declare module '*.woff2' {
  const address: string
  export default address
}
