import type { Facts, TrackerRow } from './TrackerRow'

interface SegmentModule {
  createClient(options: { writeKey: string; trackAppLifecycleEvents: boolean }): SegmentClient
}

export interface SegmentClient {
  add(part: { plugin: object }): unknown
  track(event: string, facts: Facts): unknown
  screen(name: string, params: Facts): unknown
  identify(userId: string): unknown
  context: { set(context: object): unknown }
}

/** A destination plugin, which forwards everything to one more service. */
interface Plugin {
  name: string
  package: () => Promise<Record<string, (new () => object) | undefined>>
}

export const segment: TrackerRow<SegmentClient> = {
  name: 'segment',
  open(module, { settings, isProd, platform }) {
    const keys = settings.keys as Record<string, Record<string, string>> | undefined
    const writeKey = keys?.[isProd ? 'prod' : 'dev']?.[platform]
    return writeKey ? (module as SegmentModule).createClient({ writeKey, trackAppLifecycleEvents: true }) : undefined
  },
  async start(client, { settings, advertisingId }) {
    const add = async (plugin: Plugin) => {
      const PluginClass = (await plugin.package())[plugin.name]
      if (PluginClass) client.add({ plugin: new PluginClass() })
    }
    const identifyDevice = async () => {
      const id = await advertisingId()
      if (id) client.context.set({ device: { advertisingId: id } })
    }
    // One that fails to load does not affect the others.
    await Promise.allSettled([...((settings.packages as Plugin[] | undefined) ?? []).map(add), identifyDevice()])
  },
  login: (client, [accountId]) => client.identify(accountId),
  page: (client, [path, params]) => client.screen(path, params),
}
