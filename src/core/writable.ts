import { observable, runInAction } from 'mobx'

/** An observable record that may be written from anywhere, inside an action or not. */
export function writable<T extends object>(start: T): T {
  const state = observable(start, {}, { deep: false })
  const record = {} as T
  for (const name of Object.keys(start) as (keyof T)[])
    Object.defineProperty(record, name, {
      enumerable: true,
      get: () => state[name],
      set(value: T[keyof T]) {
        runInAction(() => (state[name] = value))
      },
    })
  return record
}
