import { send } from '../../platform/http'
import { allWindows, createWindow } from '../../platform/windows/windows'
import { settings } from '../../settings'
import { currentToken, logout, storedLogin } from './session_store'

/** Ends the session and closes every screen; the launch screen opens again and leads to the login. */
export function startAnew(): void {
  logout()
  const [launch, ...others] = allWindows()
  for (const other of others) other.close()
  createWindow(`/${launch.address}`).show()
}

/** The user leaves: whoever takes the phone next cannot sign in as this one. */
export function signOut(): void {
  const body = new URLSearchParams({ access_token: currentToken()?.access_token ?? '' })
  // The server ends the session too. Whoever is offline has left all the same.
  send(`${settings.serverAddress}r/user/logout`, { method: 'POST', body }).catch(() => {})
  storedLogin.forgetPassword()
  startAnew()
}
