// The page's half of `Lockstep`. It runs before the app and takes over everything whose timing the browser would decide:
// time, network, script loading, layout callbacks and history. The app then moves only inside `lockstep.step`.

/** Work that is ready to run, in order. */
const jobs = []
/** What the app has sent since the last step. */
const outgoing = []
let lastId = 0

function takeOverTime(start) {
  const timers = new Map()
  let elapsed = 0
  const add = (work, delay, interval) => {
    timers.set(++lastId, { work, dueAt: elapsed + (Number(delay) || 0), interval })
    return lastId
  }
  const clear = (id) => void timers.delete(id)
  const now = () => start + elapsed
  const RealDate = Date
  RealDate.now = now
  performance.now = () => elapsed
  Object.assign(window, {
    Date: new Proxy(RealDate, {
      construct: (_, args, target) => Reflect.construct(RealDate, args.length ? args : [now()], target),
    }),
    setTimeout: (work, delay, ...args) => add(() => work(...args), delay),
    setInterval: (work, delay, ...args) => add(() => work(...args), delay, delay || 1),
    requestAnimationFrame: (work) => add(() => work(elapsed), 1),
    requestIdleCallback: (work) => add(() => work({ didTimeout: false, timeRemaining: () => 50 }), 1),
    // React's scheduler prefers this to a message channel.
    setImmediate: (work) => void jobs.push(work),
    clearTimeout: clear,
    clearInterval: clear,
    cancelAnimationFrame: clear,
    cancelIdleCallback: clear,
  })

  return function advance(milliseconds) {
    elapsed += milliseconds
    const due = [...timers].filter(([, { dueAt }]) => dueAt <= elapsed)
    for (const [id, timer] of due.sort(([, one], [, other]) => one.dueAt - other.dueAt))
      jobs.push(() => {
        if (!timers.has(id)) return
        if (timer.interval) timer.dueAt = elapsed + timer.interval
        else timers.delete(id)
        timer.work()
      })
  }
}

function takeOverNetwork() {
  const receivers = new Map()
  window.fetch = (url, { method = 'GET', headers, body, signal } = {}) =>
    new Promise((resolve, reject) => {
      // Not a `Response`, which takes its own time to read the body.
      receivers.set(++lastId, ({ status, text }) =>
        resolve({
          status,
          ok: status < 300,
          headers: new Headers(),
          text: async () => text,
          json: async () => JSON.parse(text),
        }),
      )
      signal?.addEventListener('abort', () => reject(signal.reason))
      outgoing.push({ kind: 'request', id: lastId, url: new URL(url, location.href).href, method, headers, body })
    })
  window.WebSocket = class {
    id = ++lastId
    readyState = 0

    constructor(url) {
      // Throws for an invalid URL, as the browser's does.
      outgoing.push({ kind: 'open', id: this.id, url: new URL(url, location.href).href })
      receivers.set(this.id, ({ kind, text }) => {
        if (this.readyState > 1 && kind !== 'close') return
        this.readyState = kind === 'close' ? 3 : 1
        this[`on${kind}`]?.({ data: text })
      })
    }

    send(text) {
      outgoing.push({ kind: 'message', id: this.id, text })
    }

    close() {
      this.readyState = 2
      outgoing.push({ kind: 'close', id: this.id })
    }
  }
  return (message) => jobs.push(() => receivers.get(message.id)(message))
}

/** Scripts load one at a time. Images and frames are not loaded at all, and only report that they were. */
function takeOverLoading() {
  const { appendChild } = Node.prototype
  HTMLHeadElement.prototype.appendChild = function (node) {
    if (node.tagName !== 'SCRIPT' || !node.src) return appendChild.call(this, node)
    const load = (resolve) => {
      for (const type of ['load', 'error']) node.addEventListener(type, resolve)
      appendChild.call(this, node)
    }
    jobs.push(() => new Promise(load))
    return node
  }
  window.Image = class {
    naturalWidth = 160
    naturalHeight = 90

    set src(url) {
      jobs.push(() => (/^(https?:|data:|\/)/.test(url) ? this.onload : this.onerror)?.({ target: this }))
    }
  }
  HTMLIFrameElement.prototype.setAttribute = function (name, value) {
    if (!/^src(doc)?$/i.test(name)) return Element.prototype.setAttribute.call(this, name, value)
    const load = () => this.dispatchEvent(new Event('load'))
    jobs.push(load)
    // It loads once more, as the page that it is sent.
    if (value.includes('/checkout.html#')) jobs.push(load)
  }
  const drop = (event) => event.isTrusted && event.target.tagName !== 'SCRIPT' && event.stopImmediatePropagation()
  for (const type of ['load', 'error', 'scroll', 'scrollend', 'animationend'])
    document.addEventListener(type, drop, true)
}

/** Returns a function that does what the browser does before a paint: it ends animations and reports new sizes and offsets. */
function takeOverLayout() {
  const observers = new Set()
  const scrollTops = new WeakMap()
  window.ResizeObserver = class {
    sizes = new Map()

    constructor(report) {
      this.report = report
    }

    observe(target) {
      observers.add(this)
      this.sizes.set(target, '0 0')
    }

    unobserve(target) {
      this.sizes.delete(target)
    }

    disconnect() {
      observers.delete(this)
      this.sizes.clear()
    }

    takeChanges() {
      return [...this.sizes].flatMap(([target, before]) => {
        const { offsetWidth: width, offsetHeight: height } = target
        if (before === `${width} ${height}`) return []
        this.sizes.set(target, `${width} ${height}`)
        const box = [{ inlineSize: width, blockSize: height }]
        return { target, contentRect: new DOMRect(0, 0, width, height), borderBoxSize: box, contentBoxSize: box }
      })
    }
  }
  const sheet = new CSSStyleSheet()
  sheet.replaceSync('* { animation-play-state: paused !important; transition: none !important }')
  document.adoptedStyleSheets = [sheet]

  return async function layOut() {
    for (const animation of document.getAnimations()) {
      if (animation.playState === 'finished' || animation.effect.getComputedTiming().endTime === Infinity) continue
      animation.finish()
      jobs.push(() => animation.effect.target.dispatchEvent(new AnimationEvent('animationend', { bubbles: true })))
    }
    // A layout starts the download of the fonts that it needs, and they change the sizes.
    document.body.getBoundingClientRect()
    if (document.fonts.status === 'loading') await document.fonts.ready
    for (const observer of observers) {
      // A list whose content has shrunk learns only from this event that the browser has moved it.
      for (const target of observer.sizes.keys()) {
        if (target.scrollTop === (scrollTops.get(target) ?? 0)) continue
        scrollTops.set(target, target.scrollTop)
        jobs.push(() => target.dispatchEvent(new Event('scroll')))
      }
      const entries = observer.takeChanges()
      if (entries.length) jobs.push(() => observer.report(entries, observer))
    }
  }
}

function takeOverHistory() {
  const replace = history.replaceState.bind(history)
  const entries = []
  let at = 0
  history.replaceState = (...args) => {
    replace(...args)
    entries[at] = [history.state, '', location.href]
  }
  history.pushState = (...args) => {
    entries.length = ++at
    history.replaceState(...args)
  }
  history.go = (steps) =>
    jobs.push(() => {
      if (!entries[at + steps]) return
      replace(...entries[(at += steps)])
      dispatchEvent(new PopStateEvent('popstate', { state: history.state }))
    })
  history.back = () => history.go(-1)
  history.replaceState(null, '')
}

/** Each load is a new device, which denies the facilities that answer in their own time. */
function takeOverDevice() {
  localStorage.clear()
  sessionStorage.clear()
  delete Navigator.prototype.locks
  indexedDB.open = () => {
    throw new DOMException('Denied', 'SecurityError')
  }
  navigator.geolocation.getCurrentPosition = (_, refuse) => jobs.push(() => refuse({ code: 1 }))
  let random = 1
  Math.random = () => (random = (random * 48_271) % 2_147_483_647) / 2_147_483_647
}

const { port1, port2 } = new MessageChannel()
/** A new task starts only when all promise callbacks have run. */
const nextTask = () => new Promise((resolve) => ((port1.onmessage = resolve), port2.postMessage(0)))

async function runJobs() {
  for (let count = 0; jobs.length; count++) {
    if (count > 10_000) throw new Error('The app never comes to rest')
    try {
      await jobs.shift()()
    } catch (error) {
      reportError(error)
    }
    await nextTask()
  }
}

/** A banner or a game's tile, whose words may be in a label only. */
const namedPicture = ':is(button, [role=button]):is([aria-label], :has([role=img][aria-label])) img'

function look() {
  const shown = (selector) => [...document.querySelectorAll(selector)].filter((each) => each.checkVisibility())
  // An alert must not excuse a blank page beneath it.
  const modals = shown('[aria-modal]').filter((each) => !each.querySelector('[role=alertdialog]'))
  const root = modals.at(-1) ?? shown('main').at(-1) ?? document.body
  const labels = shown('[aria-label], input').map((each) => each.value ?? each.ariaLabel)
  return {
    text: [document.body.innerText, ...labels].join('\n'),
    isBlank: !root.innerText.trim() && !root.querySelector(`iframe, ${namedPicture}`),
    isLoading: shown('[aria-label=Loading], [aria-busy=true]').length > 0,
  }
}

window.startLockstep = (start) => {
  const advance = takeOverTime(start)
  const receive = takeOverNetwork()
  const layOut = takeOverLayout()
  takeOverLoading()
  takeOverHistory()
  takeOverDevice()
  window.lockstep = {
    async step(incoming, milliseconds) {
      incoming.forEach(receive)
      await runJobs()
      advance(milliseconds)
      await runJobs()
      await layOut()
      await runJobs()
      return { outgoing: outgoing.splice(0), sight: look() }
    },
  }
}
