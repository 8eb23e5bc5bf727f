import type { ImageSourcePropType } from 'react-native'

type Clubs = Readonly<Record<string, ImageSourcePropType>>

/**
 * Pictures of clubs by sport code, competition and club ("harbor_city_gulls"). A newer set of a competition stands
 * beside the old one under its name + "_UPDATED". Only pictures that the operator may show belong here; teams without
 * one get a badge with their initials.
 */
export const clubImages: Readonly<Record<string, Readonly<Record<string, Clubs>>>> = {}

/** Competitions that share the pictures of another one. */
export const sharedClubs: Readonly<Record<string, string>> = {
  'NCAA, Regular Season': 'NCAA',
  'NFL Preseason': 'NFL',
}
