import { relative } from 'node:path'
import type { Reporter, TestCase, TestResult } from '@playwright/test/reporter'

/**
 * Prints, with a test's first failure, the command that opens the trace of its second try. The runner's own command
 * needs a browser with windows, and a flaky test's report leaves out the try that passed.
 */
export default class TraceCommand implements Reporter {
  onTestEnd({ results }: TestCase, { attachments }: TestResult) {
    const trace = attachments.find(({ name }) => name === 'trace')
    if (!trace?.path) return
    attachments.splice(attachments.indexOf(trace), 1)
    const command = `npx playwright show-trace --port 0 ${relative('', trace.path)}`
    results[0]!.attachments.push({ name: 'trace', contentType: 'text/plain', body: Buffer.from(command) })
  }
}
