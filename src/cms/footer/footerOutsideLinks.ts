import { buildSettings } from '@/brand/buildSettings'
import { openOutside } from '@/platform/links/openOutside'

export const FooterOutsideLinks = {
  regulator: buildSettings.regulatorUrl,
  disputes: buildSettings.disputeServiceUrl,
  help: buildSettings.helpOrganisationUrl,
  selfExclusion: buildSettings.selfExclusionSchemeUrl,
  instagram: buildSettings.instagramUrl,
  facebook: buildSettings.facebookUrl,
  twitter: buildSettings.twitterUrl,
}

/** Opens a web page outside the app, always over https. The URL may come without a scheme. */
export const openFooterLink = (url: string): void => openOutside(`https://${url.replace(/^https?:\/\//i, '')}`)
