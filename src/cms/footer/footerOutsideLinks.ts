import { buildSettings } from '@/brand/buildSettings'

export const FooterOutsideLinks = {
  regulator: buildSettings.regulatorUrl,
  disputes: buildSettings.disputeServiceUrl,
  help: buildSettings.helpOrganisationUrl,
  selfExclusion: buildSettings.selfExclusionSchemeUrl,
  instagram: buildSettings.instagramUrl,
  facebook: buildSettings.facebookUrl,
  twitter: buildSettings.twitterUrl,
}

/** Always over https. The setting may come without a scheme. */
export const secureUrl = (url: string): string => `https://${url.replace(/^https?:\/\//i, '')}`
