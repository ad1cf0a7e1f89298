/*
 * Draws a member's personal page in one of the layouts of `personalTabs`, chosen once at set-up.
 * Each request listed in the layout turns its answer into parts of `told`, which the boxes read,
 * so answers may come in any order and fill their own places. Name, branch and picture are kept
 * apart in `shown` and start from the stored member. Set-up shows that member, sends the `once`
 * requests and then reloads; the window's `refresh` event does all of it again, while the app's
 * leaving the front only reloads.
 */
import { defineComponent, onUnmounted, reactive } from 'vue'
import { notedEntries } from '../core/client/download_store'
import { inOrder } from '../core/client/in_order'
import { inBranch, renewMember } from '../core/client/own_branch'
import { same, type UserRecord } from '../core/client/records'
import { cacheKeys } from '../core/client/session_store'
import { cutText } from '../core/client/texts'
import { useVek } from '../core/client/vek'
import { Avatar } from '../core/kit/display/avatar'
import { Icon } from '../core/kit/display/icon'
import { IconButton } from '../core/kit/display/icon_button'
import { TileMenu } from '../core/kit/display/tile_menu'
import { onForeground } from '../platform/foreground'
import { PointsBox, RewardBox, StudyBox } from './personal_boxes'
import { type Entry, type MineParams, type PersonalTab, personalTabs, type Told } from './personal_tabs'

/** The member's personal centre, the tab 我的 of every edition. */
export default defineComponent((props: { tab: keyof typeof personalTabs }) => {
  const tab: PersonalTab = personalTabs[props.tab]
  const vek = useVek()
  // Taken once at set-up. With nobody stored it is an empty record, so the functions that build
  // fields and params read undefined instead of throwing.
  const member = vek.currentUser() ?? ({} as UserRecord)
  const shown = reactive({ name: '', branch: '', avatar: '' as string | undefined })
  // `notices` starts as true, so an entry with `forNotices` carries its dot until an answer takes
  // it away.
  const told = reactive<Told>({ notices: true })
  /** From the study library and from courses, as 我的下载 lists them. */
  const downloads = () =>
    [cacheKeys.downloads, cacheKeys.studyDownloads].reduce((sum, key) => sum + notedEntries(key).length, 0)

  // A record without a branch name gets the layout's `noBranch` text only when `pub` is 1.
  // Otherwise the branch already on screen stays, so a sparse record does not blank it. The
  // picture is not touched here.
  function showMember(user: UserRecord): void {
    shown.name = user.name
    shown.branch = cutText(tab.branchOf(user), 15) || (same(user.pub, 1) ? tab.noBranch : shown.branch)
  }

  // With nobody stored, what is on screen stays. For `pub` 1 the `noBranch` text wins even over a
  // branch name in the record, so that line has to follow `showMember`, which would put the name
  // back.
  function showStored(): void {
    const user = vek.currentUser()
    if (!user) return
    showMember(user)
    if (same(user.pub, 1)) shown.branch = tab.noBranch
    shown.avatar = user.avatar
  }

  // One order for each request, keyed by the request object itself. `ask` must therefore be given
  // the very objects from `once` and `again`: a copy would not be found, and the call would throw.
  const orders = new Map([...tab.once, ...tab.again].map(asked => [asked, inOrder()]))
  function ask(asks: PersonalTab['once'], unseen?: true): void {
    for (const asked of asks) {
      const { endpoint, fields, silent, rank, read } = asked
      const counts = orders.get(asked)!()
      // Puts '--' where a rank still has no value; a rank told earlier stays. Without this the
      // button would go on showing NO1, the fallback in the render.
      const ended = () => {
        if (rank) told[rank] ??= '--'
      }
      vek.ajax<{ success?: boolean }>(
        endpoint,
        fields?.(member),
        answer => {
          if (answer === null || answer.success === false) return
          // What an answer does not tell stays as it is.
          const parts = Object.entries(read(answer)).filter(([, part]) => part !== undefined)
          // Null passes the filter above, so `{ reward: null }` is written and the box can say
          // that there is none, while `{ reward: undefined }` leaves the old reward. `counts`,
          // made before the request was sent, can still refuse the answer.
          if (parts.length && counts()) Object.assign(told, Object.fromEntries(parts))
        },
        { noload: silent || unseen, ended },
      )
    }
  }

  /** Nobody waits for it while the app is `unseen`. */
  function reload(unseen?: true): void {
    renewMember(vek, showMember)
    ask(tab.again, unseen)
  }

  // For an entry with `ofBranch`, the params are built inside `go`, from the member stored at that
  // moment rather than the one from set-up. Other entries use the set-up record.
  function open({ page, id, params, ofBranch }: Entry): void {
    const go = () => vek.open(page, id, params?.((ofBranch && vek.currentUser()) || member))
    if (ofBranch) inBranch(vek, '../rebmList', go)
    else go()
  }

  showStored()
  ask(tab.once)
  reload()
  vek.window.on('refresh', () => {
    // The member may have a new name or picture, and a transfer may have led into another branch.
    showStored()
    reload()
    ask(tab.once)
  })
  // Reloads when the app leaves the front, not when it returns: a true `inFront` ends the
  // expression. What `onForeground` returns is run on unmounting.
  onUnmounted(onForeground(inFront => inFront || reload(true)))

  // The back button needs `isBack` to be the boolean true; the text "true" does not show it.
  // Downloads are counted anew on each render.
  return () => (
    <main class="min-h-0 flex-1 overflow-y-auto bg-ground pb-4">
      <header class="bg-theme bg-(image:--theme-header) bg-cover px-1 pt-[env(safe-area-inset-top)] pb-14 text-white">
        <div class="flex h-12 items-center justify-end">
          {vek.params<MineParams>().isBack === true && (
            <IconButton class="mr-auto size-12!" icon="back" label="返回" onTap={vek.closeMe} />
          )}
          {tab.header.map(entry => (
            <IconButton
              key={entry.label}
              class="size-12!"
              icon={entry.icon}
              label={entry.label}
              onTap={() => open(entry)}
            />
          ))}
        </div>
        <div class="flex items-center gap-4 px-3 pt-1">
          <Avatar class="size-16 border-2 border-white/70" fileId={shown.avatar} />
          <div class="min-w-0">
            <p class="truncate text-xl font-medium">{shown.name}</p>
            <p class="min-h-5 truncate text-sm opacity-95">{shown.branch}</p>
          </div>
        </div>
      </header>
      <div class="relative -mt-10 grid gap-3 px-3">
        <PointsBox told={told} totals={tab.totals} onGo={() => open(tab.dashboard)} />
        <div class="grid grid-cols-2 gap-3">
          {tab.ranks.map(rank => (
            <button
              type="button"
              key={rank.label}
              class="flex items-center gap-2 rounded-xl bg-white p-3"
              onClick={() => open(rank)}
            >
              <span class="grid size-9 flex-none place-items-center rounded-full bg-theme-soft text-theme">
                <Icon name={rank.icon} />
              </span>
              <span class="text-left">
                <span class="block text-sm text-muted">{rank.label}</span>
                <span class="block text-lg font-semibold text-theme">NO{told[rank.value] ?? 1}</span>
              </span>
            </button>
          ))}
        </div>
        {tab.menu && (
          <section class="rounded-xl bg-white">
            <TileMenu
              tiles={tab.menu}
              columns={tab.columns}
              marked={({ forNotices }) => !!forNotices && told.notices}
              onTap={open}
            />
          </section>
        )}
        {tab.study && <StudyBox {...tab.study} told={told} downloads={downloads()} onTap={open} />}
        {tab.rewards && <RewardBox reward={told.reward} onMore={() => open(tab.rewards!)} />}
      </div>
    </main>
  )
})
