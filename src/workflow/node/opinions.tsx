/** How an instance was handled, and what others say to it. */
export function Opinions(_: { workflowId: string }) {
  return null
}
