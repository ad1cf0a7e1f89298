/** A page of another server, which may do anything but leave its frame. */
export function OutsideFrame({ title, address }: { title: string; address: string }) {
  return (
    <iframe
      class="outside"
      title={title}
      src={address}
      sandbox="allow-scripts allow-same-origin allow-forms allow-popups allow-modals allow-downloads"
    />
  )
}
OutsideFrame.props = ['title', 'address']
