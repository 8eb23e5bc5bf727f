/** The result of the work, or undefined if it takes longer. The work goes on. */
export async function within<Result>(limit: number, work: Promise<Result>): Promise<Result | undefined> {
  let timer: ReturnType<typeof setTimeout> | undefined
  const late = new Promise<undefined>((resolve) => (timer = setTimeout(() => resolve(undefined), limit)))
  return Promise.race([work, late]).finally(() => clearTimeout(timer))
}
