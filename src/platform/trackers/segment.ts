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

/** Loads the destination plugin for Facebook App Events, which has to know whether the customer allows ad tracking. */
type AppEventsLoader = () => Promise<new (options: { advertiserTracking: boolean }) => object>

export const segment: TrackerRow<SegmentClient> = {
  name: 'segment',
  open(module, { settings, isProd, platform }) {
    const keys = settings.keys as Record<string, Record<string, string>> | undefined
    const writeKey = keys?.[isProd ? 'prod' : 'dev']?.[platform]
    return writeKey ? (module as SegmentModule).createClient({ writeKey, trackAppLifecycleEvents: true }) : undefined
  },
  async start(client, { settings, allowsAdTracking, advertisingId }) {
    const add = async (plugin: Plugin) => {
      const PluginClass = (await plugin.package())[plugin.name]
      if (PluginClass) client.add({ plugin: new PluginClass() })
    }
    const addAppEvents = async () => {
      const AppEvents = await (settings.appEventsPlugin as AppEventsLoader | undefined)?.()
      if (AppEvents) client.add({ plugin: new AppEvents({ advertiserTracking: await allowsAdTracking() }) })
    }
    const identifyDevice = async () => {
      const id = await advertisingId()
      if (id) client.context.set({ device: { advertisingId: id } })
    }
    const plugins = (settings.packages as Plugin[] | undefined) ?? []
    // One that fails to load does not affect the others.
    await Promise.allSettled([...plugins.map(add), addAppEvents(), identifyDevice()])
  },
  login: (client, [accountId]) => client.identify(accountId),
  page: (client, [path, params]) => client.screen(path, params),
}
