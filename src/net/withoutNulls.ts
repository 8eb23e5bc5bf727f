/** The readers of a reply give missing members a default, which a null would get past. */
export const withoutNulls = <Reply extends object>(reply: Reply): Reply =>
  JSON.parse(JSON.stringify(reply, (_, value: unknown) => value ?? undefined)) as Reply
