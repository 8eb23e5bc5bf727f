/*
 * Builds the brand's configuration and the URLs of a backend. `mergedConfig` lays the brand's
 * config from `skinRegistry` over a few core values and keeps the result for the life of the
 * process. `endpointsOf` keeps nothing: it joins a host to a fixed table of paths on each call, so
 * it works for several backends and does not need the registry.
 */
import { buildSettings } from '@/brand/buildSettings'
import { httpScheme, socketScheme } from '@/platform/url'
import type { BrandConfig } from './brandTypes'
import { mergeLayers } from './mergeLayers'
import { skinRegistry } from './skinRegistry'

interface EndpointTemplate {
  kind: 'http' | 'socket'
  path: string
}

const http = (path: string): EndpointTemplate => ({ kind: 'http', path })
const socket = (path: string): EndpointTemplate => ({ kind: 'socket', path })

/**
 * The keys become the `Endpoint` type, so a new entry here is at once a member of `Endpoints`.
 */
const endpointTemplates = {
  baseApi: http('/sportsbook/api'),
  api: http('/sportsbook/v1/api'),
  public: http('/sportsbook/api/public'),
  payment: http('/payment/rest'),
  accounts: http('/sportsbook/api/accounts'),
  ws: socket('/websocket'),
  wsMaster: socket('/sportsbook-streaming-ws'),
  node: http('/hlx-node'),
  cms: http('/cms'),
  pariplay: http('/pariplay/launch/start'),
  social: http('/social'),
  keepAlive: http('/sportsbook/v1/api/keepAlive'),
  document: http('/kyc/rest/documents'),
  bets: http('/bets-api'),
  sportRadar: http('/sport-radar/access-token'),
  betSwap: http('/betswap'),
}

export type Endpoint = keyof typeof endpointTemplates
export type Endpoints = Readonly<Record<Endpoint, string>>

/** One backend's URLs. */
export function endpointsOf(host: string): Endpoints {
  // The scheme depends on the host as well as on the kind, so it is worked out per call. For a
  // host `h`, `api` ends in `://h/sportsbook/v1/api`.
  const schemes = { http: httpScheme(host), socket: socketScheme(host) }
  const filled = Object.entries(endpointTemplates).map(([name, { kind, path }]) => [
    name,
    `${schemes[kind]}://${host}${path}`,
  ])
  return Object.fromEntries(filled) as Endpoints
}

/**
 * A brand that sets `domains` replaces this list whole, while `phone_support` merges number by
 * number.
 */
const coreConfig: Partial<BrandConfig> = {
  domains: [{ name: 'WL-DEV', domain: buildSettings.whiteLabelHost, casinoRegion: 'US' }],
  email_support: buildSettings.supportEmail,
  phone_support: { tel_1: '', tel_2: '', sms_1: '' },
}

let built: BrandConfig | undefined

/** The core's configuration with the brand's overrides. Built on first call, once the jurisdiction is known. */
export function mergedConfig(): BrandConfig {
  // Read too early, the registry throws before anything is assigned, so a later call can still
  // build the full tree.
  built ??= mergeLayers<BrandConfig>(coreConfig, skinRegistry.skinConfig)
  return built
}
