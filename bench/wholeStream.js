// Injected into the measured page before its own code. The app subscribes only to events near the viewport; this keeps
// every event subscribed, so that every price change arrives.
const Original = window.WebSocket
window.pricesReceived = 0
window.firstPriceAt = 0

window.WebSocket = class extends Original {
  constructor(...parts) {
    super(...parts)
    if (!String(parts[0]).includes('sportsbook-streaming-ws')) return
    window.sportsStream = this
    this.addEventListener('message', ({ data }) => {
      if (!/^\[\d+,"p"/.test(data)) return
      window.firstPriceAt ||= performance.now()
      let commas = 0
      for (let at = data.indexOf(','); at >= 0; at = data.indexOf(',', at + 1)) commas++
      window.pricesReceived += (commas - 1) / 2
    })
  }
  send(text) {
    super.send(typeof text === 'string' ? text.replace(/\[(\d+),0\]/g, '[$1,2]') : text)
  }
}

/** Subscribes to these events' key markets, on top of the page's own subscriptions. */
window.subscribeToAll = (ids) => {
  for (let from = 0; from < ids.length; from += 500)
    window.sportsStream.send(JSON.stringify(['s', ...ids.slice(from, from + 500).map((id) => [id, 2])]))
}

/** Scrolls down at a steady speed and back up from the end; returns the frame count and the slowest frame. */
window.scrollFor = (milliseconds) =>
  new Promise((resolve) => {
    const scrollers = [...document.querySelectorAll('*')].filter(
      (element) => element.scrollHeight > element.clientHeight + 200 && element.clientHeight > 300,
    )
    const list = scrollers.sort((one, other) => other.scrollHeight - one.scrollHeight)[0]
    const start = performance.now()
    const frames = []
    let last = start
    let direction = 1
    const frame = (now) => {
      frames.push(now - last)
      last = now
      if (list.scrollTop + list.clientHeight >= list.scrollHeight - 2) direction = -1
      if (list.scrollTop <= 0) direction = 1
      list.scrollTop += direction * 20
      if (now - start < milliseconds) requestAnimationFrame(frame)
      else resolve({ frames: frames.length / ((now - start) / 1000), slowest: Math.max(...frames.slice(2)) })
    }
    requestAnimationFrame(frame)
  })
