// Every test begins at one moment, whatever the day is, and the clock goes on from there.
// `VITE_TEST_MOMENT=2027-01-01T00:20 TZ=Asia/Shanghai npm test` tries another one.
const moment = Date.parse(import.meta.env.VITE_TEST_MOMENT || '2026-05-13T10:00')
let begun = performance.now()

Date.now = () => Math.floor(moment + performance.now() - begun)
globalThis.Date = new Proxy(Date, {
  construct: (date, given, made) => Reflect.construct(date, given.length ? given : [date.now()], made),
})

export function startClock(): void {
  begun = performance.now()
}
