const shape = `url("${import.meta.env.BASE_URL}images/logintitle.svg") center / contain no-repeat`

/** The app's name with its flag, in whatever colour its class gives it as a background. */
export function Emblem() {
  return <div role="img" aria-label="智慧党建" class="mx-auto aspect-55/14" style={{ mask: shape }} />
}
