/** Tells when the app goes to the background and when it comes back. */
export function onForeground(listener: (inFront: boolean) => void): () => void {
  const tell = () => listener(document.visibilityState === 'visible')
  document.addEventListener('visibilitychange', tell)
  return () => document.removeEventListener('visibilitychange', tell)
}

/** Waits until somebody may be looking at the app. */
export async function inFront(): Promise<void> {
  if (!document.hidden) return
  await new Promise<void>(resolve => {
    const stop = onForeground(() => {
      stop()
      resolve()
    })
  })
}
