/**
 * A page of another server, which cannot leave its frame nor reach this app. One from the app's own address would be
 * taken for the app itself, so it gets an origin of its own.
 */
export function OutsideFrame({ title, address }: { title: string; address: string }) {
  const stranger = new URL(address, location.href).origin !== location.origin
  const rights = 'allow-scripts allow-forms allow-popups allow-modals allow-downloads'
  return (
    <>
      <iframe class="outside" title={title} src={address} sandbox={stranger ? `${rights} allow-same-origin` : rights} />
      {/* The frame keeps all touches; at its edge a finger can still pull the window away. */}
      <div class="absolute inset-y-0 left-0 w-4" />
    </>
  )
}
OutsideFrame.props = ['title', 'address']
