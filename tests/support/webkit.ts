import { spawn, type ChildProcess } from 'node:child_process'
import { once } from 'node:events'
import { createServer, type AddressInfo } from 'node:net'
import { setTimeout as sleep } from 'node:timers/promises'

const SIZE = { width: 375, height: 812 }

/**
 * Pages that are looked at once: to compile their code well, or to give their memory back between two of them, takes
 * longer than it saves.
 */
const SHORT_LIVED = {
  JSC_useDFGJIT: '0',
  JSC_useFTLJIT: '0',
  // The system's own memory, since the engine's knows no such limits.
  Malloc: '1',
  MALLOC_TRIM_THRESHOLD_: '4000000000',
  MALLOC_MMAP_THRESHOLD_: '4000000000',
}

async function freePort(): Promise<number> {
  const server = createServer().listen(0, '127.0.0.1')
  await once(server, 'listening')
  const { port } = server.address() as AddressInfo
  server.close()
  return port
}

/** An iPhone's engine as Debian has it, on a screen of its own, steered by plain WebDriver requests. */
export class WebKit {
  private session = ''

  private constructor(
    private readonly port: number,
    private readonly processes: ChildProcess[],
  ) {}

  static async start(): Promise<WebKit> {
    const display = ['-screen', '0', `${SIZE.width}x${SIZE.height}x24`, '-nolisten', 'tcp', '-displayfd', '1']
    const screen = spawn('Xvfb', display, { stdio: ['ignore', 'pipe', 'ignore'] })
    const [number] = await once(screen.stdout, 'data')
    const port = await freePort()
    const driver = spawn('WebKitWebDriver', [`--port=${port}`], {
      // Pages are drawn without a graphics card, which none of these machines has.
      env: {
        ...process.env,
        ...SHORT_LIVED,
        DISPLAY: `:${String(number).trim()}`,
        WEBKIT_DISABLE_COMPOSITING_MODE: '1',
      },
      stdio: 'ignore',
    })
    const webKit = new WebKit(port, [driver, screen])
    while (!(await fetch(`http://127.0.0.1:${port}/status`).catch(() => undefined))) await sleep(20)
    await webKit.openWindow()
    return webKit
  }

  /** The browser's own window cannot be as narrow as a phone, but one that a page opens can. */
  private async openWindow() {
    const browserOptions = { args: ['--automation', '--javascript-can-open-windows-automatically=true'] }
    const capabilities = { alwaysMatch: { 'webkitgtk:browserOptions': browserOptions } }
    const { sessionId } = await this.ask<{ sessionId: string }>('', { capabilities })
    this.session = `/${sessionId}`
    const features = `popup,width=${SIZE.width},height=${SIZE.height}`
    await this.run((wanted) => void open('about:blank', 'phone', wanted), features)
    for (const handle of await this.ask<string[]>('/window/handles')) {
      await this.ask('/window', { handle })
      if (await this.run(() => window.name === 'phone')) return
    }
    throw new Error('WebKit opened no window')
  }

  /** One command of the session: a question, or with `body` an order. */
  private async ask<Value>(command: string, body?: object): Promise<Value> {
    const order = body && { method: 'POST', body: JSON.stringify(body) }
    const answer = await fetch(`http://127.0.0.1:${this.port}/session${this.session}${command}`, order)
    const { value } = await answer.json()
    if (!answer.ok) throw new Error(value.message || value.error)
    return value
  }

  /** Opens an address and waits until it has loaded. */
  goto(url: string): Promise<void> {
    return this.ask('/url', { url })
  }

  reload(): Promise<void> {
    return this.ask('/refresh', {})
  }

  /** Runs a function in the page, with plain data. */
  run<Args extends unknown[], Result>(job: (...args: Args) => Result, ...args: Args): Promise<Result> {
    return this.ask('/execute/sync', { script: `return (${job})(...arguments)`, args })
  }

  close() {
    for (const each of this.processes) each.kill()
  }
}
