export type TokenName = string
