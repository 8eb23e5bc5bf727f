import type { ImageSourcePropType } from 'react-native'

type Clubs = Readonly<Record<string, ImageSourcePropType>>

/**
 * Club images by sport code, competition and club ("harbor_city_gulls"). A competition's newer set is listed under its
 * name + "_UPDATED". Add only licensed images; other teams get a badge with their initials.
 */
export const clubImages: Readonly<Record<string, Readonly<Record<string, Clubs>>>> = {}

/** Competitions that share another's images. */
export const sharedClubs: Readonly<Record<string, string>> = {
  'NCAA, Regular Season': 'NCAA',
  'NFL Preseason': 'NFL',
}
