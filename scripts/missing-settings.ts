/** Warns if the release build lacks settings. Runs after `npm run build`, `npm run android` and `npm run ios`. */
import { loadEnv } from 'vite'
import { projectRoot } from './build'

const settings = loadEnv('production', projectRoot)
// The mode "example" loads `.env.example`, which lists all settings.
const missing = Object.keys(loadEnv('example', projectRoot)).filter((name) => !settings[name])
if (missing.length) {
  console.warn(`\nWARNING: this build is not ready for a phone. It lacks ${missing.join(', ')}.`)
  console.warn('Copy .env.example to .env.production.local, fill it in and run this command again.')
}
