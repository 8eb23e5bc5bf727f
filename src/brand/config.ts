/*
 * Describes the brand to the rest of the app: its names, its contacts and its list of server
 * environments, each pairing an API host with a website host taken from the build settings.
 */
import { buildSettings } from './buildSettings'

const { prodHost, prodWebHost, dev7WebHost, hiddenHost, dev10WebHost, supportEmail } = buildSettings

/**
 * DEV7 and DEV10 get their API host by putting "app-" before the website host, so one variable
 * moves both. HIDDEN uses a single host for both roles, and PROD takes two independent settings.
 */
export const brandConfig = {
  name: 'velmora',
  fullname: 'velmora',
  domains: [
    { name: 'PROD', domain: prodHost, webDomain: prodWebHost, casinoRegion: 'US' },
    { name: 'DEV7', domain: `app-${dev7WebHost}`, webDomain: dev7WebHost, casinoRegion: 'US' },
    { name: 'HIDDEN', domain: hiddenHost, webDomain: hiddenHost, casinoRegion: 'US' },
    { name: 'DEV10', domain: `app-${dev10WebHost}`, webDomain: dev10WebHost, casinoRegion: 'US' },
  ],
  email_support: supportEmail,
  phone_support: { tel_1: '', tel_2: '', sms_1: '' },
  project_app_id: 513031,
}
