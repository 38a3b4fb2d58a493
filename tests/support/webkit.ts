import { spawn, type ChildProcess } from 'node:child_process'
import { once } from 'node:events'
import { createServer, type AddressInfo } from 'node:net'
import { setTimeout as sleep } from 'node:timers/promises'

const [CONTROL, SHIFT] = ['\uE009', '\uE008']

const SIZE = { width: 375, height: 812 }

/** Disables optimizing compilers and the release of memory, because each page is only opened once. */
const SHORT_LIVED = {
  JSC_useDFGJIT: '0',
  JSC_useFTLJIT: '0',
  // Use the system's allocator, because WebKit's own has no setting for this.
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

/** Debian's WebKit, the engine of iPhones, on a virtual screen. Controlled with WebDriver requests. */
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
      // Render without a graphics card, because test machines have none.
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

  /** Opens a window as narrow as a phone. Only windows opened by a page can be so narrow. */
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

  /** Sends a WebDriver command: GET without a body, otherwise POST. */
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

  /** Runs a function in the page. Arguments and result must be JSON. */
  run<Args extends unknown[], Result>(job: (...args: Args) => Result, ...args: Args): Promise<Result> {
    return this.ask('/execute/sync', { script: `return (${job})(...arguments)`, args })
  }

  private async press(keys: { down?: string; up?: string }[]) {
    const actions = keys.map(({ down, up }) => ({ type: down ? 'keyDown' : 'keyUp', value: down ?? up }))
    await this.ask('/actions', { actions: [{ type: 'key', id: 'keyboard', actions }] })
  }

  /** Types into the focused field. */
  type(text: string): Promise<void> {
    return this.press([...text].flatMap((key) => [{ down: key }, { up: key }]))
  }

  /** Composes a character: the field contains "u" and its code, underlined, until the space key inserts the character. */
  async compose(character: string) {
    await this.press([{ down: CONTROL }, { down: SHIFT }, { down: 'u' }, { up: 'u' }, { up: SHIFT }, { up: CONTROL }])
    await this.type(character.codePointAt(0)!.toString(16))
  }

  close() {
    for (const each of this.processes) each.kill()
  }
}
