/*
 * Installs Chromium for the tests unless `findBrowser` names one or Playwright's own copy is on
 * disk.
 */
import { execSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { chromium } from 'playwright'
import { findBrowser } from './find_browser'

if (!findBrowser() && !existsSync(chromium.executablePath())) {
  console.log('No Chromium found; installing one for the tests.')
  // `getuid` does not exist on Windows, hence the optional call; apt-get needs root.
  const debianRoot = process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')
  execSync(debianRoot ? 'apt-get update -qq && apt-get install -y -qq chromium' : 'npx playwright install chromium', {
    stdio: 'inherit',
    env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
  })
}
