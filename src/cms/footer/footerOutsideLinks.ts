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

/** Pages always over https. The setting may come without a scheme. */
export const secureUrl = (url: string): string =>
  /^(mailto|tel):/i.test(url) ? url : `https://${url.replace(/^https?:\/\//i, '')}`
