import { startApp } from './app'

// In a page of others the taps of a signed-in user would be theirs to steer.
if (top === self) startApp(document.getElementById('app')!)
