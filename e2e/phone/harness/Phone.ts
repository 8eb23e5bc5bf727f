import type { LoadWatch } from '@sandbox/http/LoadWatch'
import type { Sandbox } from '@sandbox/server'
import { cleanup, fireEvent, render, screen, within } from '@testing-library/react-native/pure'
import { createElement } from 'react'
import { AppRegistry, Platform, StyleSheet } from 'react-native'
import { controlOf } from '../../control'
import { files } from './files'
import { presentedModals } from './NativeModal'
import { node } from './node'
import { notifications } from './notifications'
import { installSystem, system } from './system'
import { WebViewDriver } from './WebViewDriver'

export type Element = ReturnType<typeof screen.getByRole>
/** A text matches as a whole. */
type Name = string | RegExp
type Role = Parameters<typeof screen.getByRole>[0]

const pollInterval = 25
const looks = 30_000 / pollInterval
const pressable = /^(button|link|tab|checkbox|radio|switch|menuitem|option|combobox)$/
const ancestorsOf = ({ parent }: Element): Element[] => (parent ? [parent, ...ancestorsOf(parent)] : [])
const isUntouchable = ({ props }: Element) =>
  (props.pointerEvents ?? StyleSheet.flatten(props.style)?.pointerEvents) === 'none'

/** Testing Library ignores events on an element that has left the screen. */
function expectMounted(element: Element): void {
  if (ancestorsOf(element).at(-1) === screen.container) return
  throw new Error(`"${element.props.accessibilityLabel ?? textOf(element)}" was replaced before it got its event`)
}

/** A phone with the app on it. Every step waits for what it needs, and reaches only what no modal covers. */
export class Phone {
  readonly os = Platform.OS as 'ios' | 'android'
  readonly system = system
  readonly files = files
  readonly notifications = notifications
  readonly webView = new WebViewDriver(this)
  /** Sends a control request to the sandbox: `control('maintenance', { on: true })`. */
  readonly control: ReturnType<typeof controlOf>

  constructor(
    readonly sandbox: Sandbox,
    /** To be told of what a script does in the customer's place. */
    readonly load: LoadWatch,
    private problems: string[],
    /** The system ends the app. The result is the same phone, on which it can be started again. */
    readonly kill: () => Promise<Phone>,
  ) {
    this.control = controlOf(sandbox.port, node.fetch)
    installSystem()
  }

  /** Starts the app through its entry. */
  async start(): Promise<void> {
    const register = jest.spyOn(AppRegistry, 'registerComponent')
    await import('@/app/entry')
    const [, provideRoot] = register.mock.calls.findLast(([name]) => name === 'main')!
    await render(createElement(provideRoot()))
  }

  async unmount(): Promise<void> {
    await cleanup()
  }

  /** Starts the app as a visitor and waits for its header. With a username, logs in too. */
  async launch(username?: string): Promise<void> {
    await this.start()
    await this.find('button', 'LOGIN')
    if (username) await this.logIn(username)
  }

  /** Returns the password's field. */
  async submitLogin(username: string, password = 'Sandbox123'): Promise<Element> {
    await this.press('LOGIN')
    await this.fill('Username', username)
    const field = await this.fill('Password', password)
    await fireEvent(field, 'submitEditing')
    return field
  }

  /** Ends when the login modal has gone, whatever opens next. */
  async logIn(username: string): Promise<void> {
    const password = await this.submitLogin(username)
    await this.until(() => !screen.container.queryAll((element) => element === password).length, 'the login to end')
  }

  /** The first control with this role and name. */
  find(role: Role, name: Name, state: { disabled?: boolean; selected?: boolean; checked?: boolean } = {}) {
    return this.until(
      () => this.top.queryAllByRole(role, { name, ...state })[0],
      `the ${role === pressable ? 'control' : role} ${name}`,
    )
  }

  /** A text, or a field or control by its label. */
  see(text: Name): Promise<Element> {
    return this.until(() => this.query(text), `"${text}"`)
  }

  async gone(text: Name): Promise<void> {
    await this.until(() => !this.query(text), `"${text}" to go`)
  }

  /** Presses as soon as the control can be pressed. */
  async press(name: Name, role: Role = pressable): Promise<void> {
    const control = await this.until(
      () => {
        const found = system.alerts.length ? undefined : this.top.queryAllByRole(role, { name, disabled: false })[0]
        return found && ![found, ...ancestorsOf(found)].some(isUntouchable) && found
      },
      `the ${role === pressable ? 'control' : role} ${name} to be pressable`,
    )
    this.load.press()
    await fireEvent.press(control)
  }

  /** Touches a text field. Android gives it the touch whatever its own `pointerEvents` says. */
  async touchField(label: Name): Promise<void> {
    const field = await this.field(label)
    const shield = [...(this.os === 'ios' ? [field] : []), ...ancestorsOf(field)].findLast(isUntouchable)
    await (shield ? fireEvent.press(shield.parent!) : fireEvent(field, 'focus'))
  }

  /** A screen reader's double tap focuses the field, and touches nothing. */
  async focusField(label: Name): Promise<void> {
    await fireEvent(await this.field(label), 'focus')
  }

  field(label: Name): Promise<Element> {
    const query = () => this.top.queryAllByLabelText(label).find(({ type }) => type === 'TextInput')
    return this.until(query, `the field ${label}`)
  }

  async fill(label: Name, text: string): Promise<Element> {
    const field = await this.field(label)
    for (const [event, ...data] of [['focus'], ['changeText', text], ['blur']] as const) {
      expectMounted(field)
      await fireEvent(field, event, ...data)
    }
    return field
  }

  /** Waits for the system's alert with this text in its title or message, and presses one of its buttons. */
  async answerAlert(text: Name, button = 'OK'): Promise<void> {
    const alert = await this.until(() => {
      const top = system.alerts.at(-1)
      const words = `${top?.title}\n${top?.message}`
      return (typeof text === 'string' ? words.includes(text) : text.test(words)) && top
    }, `the alert "${text}"`)
    const chosen = alert.buttons.find((each) => each.text === button)
    if (!chosen) throw new Error(`The alert has no "${button}", only ${alert.buttons.map((each) => each.text)}`)
    system.alerts.pop()
    this.load.press()
    chosen.onPress?.()
  }

  /** Android's back key. A modal's window takes it before the app does. */
  back(): void {
    if (this.topModal) this.topModal.props.onRequestClose()
    else if (!system.pressBackKey()) throw new Error('The back key has left the app')
  }

  /**
   * Waits for a truthy result. A failure lists what the screen shows. The limit counts looks, not time: while Jest
   * compiles a module, the app stands still.
   */
  async until<Result>(check: () => Result, what = String(check)): Promise<Exclude<NonNullable<Result>, false>> {
    const failure = new Error()
    for (let look = 0; look < looks && !this.problems.length; look++) {
      // Each look has a turn of its own, so nothing can change between it and the caller's next step.
      await new Promise((resolve) => node.setTimeout(resolve, look && pollInterval))
      const result = check()
      if (result) return result as Exclude<NonNullable<Result>, false>
    }
    throw Object.assign(failure, { message: `Waited in vain for ${what}. The screen shows:\n${this.describe()}` })
  }

  /** Testing Library's queries, within the topmost of the system's modals if one is open. */
  get top(): ReturnType<typeof within> {
    return within(this.topModal ?? screen.container)
  }

  get screen(): Element {
    return screen.container
  }

  /** The content of the shown page, even under a modal. */
  get page(): Element | undefined {
    const isHidden = ({ props }: Element) => props['aria-hidden']
    return screen.container.queryAll((each) => each.props.role === 'main' && !ancestorsOf(each).some(isHidden)).at(-1)
  }

  /** The topmost modal, be it the system's or a plain view. */
  get modal(): Element | undefined {
    return this.topModal ?? screen.container.queryAll(({ props }) => props.accessibilityViewIsModal).at(-1)
  }

  textOf(element: Element): string {
    return textOf(element)
  }

  private get topModal(): Element | undefined {
    const presenter = presentedModals.at(-1)
    return presenter && screen.container.queryAll(({ props }) => props.presenter === presenter)[0]
  }

  private query(text: Name): Element | undefined {
    return this.top.queryAllByText(text)[0] ?? this.top.queryAllByLabelText(text)[0]
  }

  private describe(): string {
    const labels = this.top.queryAllByLabelText(/./).map(({ props }) => props.accessibilityLabel ?? props['aria-label'])
    return [
      ...system.alerts.map(({ title, message }) => `alert: ${title}: ${message}`),
      `texts: ${shortened(this.top.queryAllByText(/./).map(textOf))}`,
      `labels: ${shortened(labels)}`,
    ].join('\n')
  }
}

const textOf = (node: Element | string): string =>
  typeof node === 'string' ? node : node.children.map(textOf).join('')

/** The slip and the modals come last, so the middle is left out. */
const shortened = (items: string[]) =>
  (items.length > 100 ? [...items.slice(0, 50), '…', ...items.slice(-50)] : items).join(' | ')
