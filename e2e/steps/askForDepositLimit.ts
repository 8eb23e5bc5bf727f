import type { Sandbox } from '../journey'

/** Has the first quick step ask for a deposit limit, which the sandbox's own steps don't. */
export async function askForDepositLimit({ port, world }: Pick<Sandbox, 'port' | 'world'>): Promise<void> {
  const response = await fetch(`http://localhost:${port}/sportsbook/api/public/whats-my-segment`, { method: 'POST' })
  const reply = await response.json()
  for (const name of ['maxDepositLimitPeriod', 'maxDepositLimitAmount'])
    Object.assign(reply.settings.displaySettings, { [name]: true, [`${name}Phase`]: 1, [`${name}DisplayOrder`]: 10 })
  const settings = Object.assign(reply.settings.registrationSettings, { maxDepositLimitAmountRequired: true })
  world.forced.add({ request: 'whatsMySegment', times: 1000, reply })
  world.forced.add({ request: 'registrationSettings', times: 1000, reply: { RegistrationSettings: { settings } } })
}
