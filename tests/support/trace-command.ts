import { relative } from 'node:path'
import type { Reporter, TestCase, TestResult } from '@playwright/test/reporter'

/** Prints the command that opens a failure's trace. The runner's own needs a browser with windows. */
export default class TraceCommand implements Reporter {
  onTestEnd(_test: TestCase, { attachments }: TestResult) {
    for (const attachment of attachments) {
      if (attachment.name !== 'trace' || !attachment.path) continue
      attachment.body = Buffer.from(`npx playwright show-trace --port 0 ${relative('', attachment.path)}`)
      attachment.contentType = 'text/plain'
      delete attachment.path
    }
  }
}
