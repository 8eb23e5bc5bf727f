/** The address from which the web loads the file. */
declare module '*.woff2' {
  const address: string
  export default address
}
