/*
 * Draws the body of a detail page from a list of blocks, plain objects told apart by the keys they
 * carry. Blocks gathers them into sections, then BlockView draws each one and falls back to a
 * button or a short text when the block has no content. Taps on headings, whole blocks, faces and
 * add buttons go up through onAct, so the caller runs the Act with its own vek. Rows of people
 * open their screen themselves, through useVek. These functions keep no state between drawings.
 */
import { Button } from 'vant'
import type { FunctionalComponent } from 'vue'
import { textOf } from '../../client/texts'
import { useVek } from '../../client/vek'
import { Attachments, FileNames } from '../display/attachments'
import { Avatar } from '../display/avatar'
import { Dated } from '../display/dated'
import { Gallery } from '../display/gallery'
import { Icon } from '../display/icon'
import { IconButton } from '../display/icon_button'
import { PersonRow } from '../display/person_row'
import { saysSomething } from '../display/plain_text'
import { RecordCard } from '../display/record_card'
import { RichText } from '../display/rich_text'
import { RowPicture } from '../display/row_picture'
import { Badge } from '../display/state_badge'
import { InnerList } from '../lists/inner_list'
import { Nothing, Section } from '../page/section'
import { type Act, type Block, type DetailPerson, to } from './detail_kind'

interface Props {
  /**
   * Falsy entries are skipped, so a table can write a part as condition && block.
   */
  blocks: (Block | false | undefined)[]
  onAct: (act: Act) => void
}

/** A long page of parts, some of them under headings of their own. */
export function Blocks({ blocks, onAct }: Props) {
  // Blocks A, B (no title), C (title "x") and D (no title) become [[A, B], [C, D]]: a title begins
  // a section and untitled blocks join the one before.
  const sections: Block[][] = []
  for (const block of blocks) {
    if (!block) continue
    // Only undefined counts as no title; an empty string still begins a section. The first block
    // begins one in either case, so at(-1) below finds a section.
    if (block.title !== undefined || !sections.length) sections.push([block])
    else sections.at(-1)!.push(block)
  }
  const drawn = sections.map(([first, ...others], at) => {
    const all = [first, ...others].map((block, part) => <BlockView key={part} block={block} onAct={onAct} />)
    // Just the first section can lack a title, since a later one is begun by its title. The
    // heading takes note, mark and open from the block that begins the section; note and mark on
    // other blocks are not drawn.
    return first.title === undefined ? (
      <header key={at} class="grid gap-2 px-4 py-4">
        {all}
      </header>
    ) : (
      <Section
        key={first.title}
        title={first.title}
        note={first.note}
        mark={first.mark}
        onOpen={first.open && (() => onAct(first.open!))}
      >
        <div class="grid gap-3">{all}</div>
      </Section>
    )
  })
  return <>{drawn}</>
}

const BlockView: FunctionalComponent<{ block: Block; onAct: (act: Act) => void }> = ({ block, onAct }) => {
  const { title, none, add, open } = block
  // Faces needs onAct for its taps, which contentOf does not get. Its element is truthy even for
  // an empty list, so add and none do not show for faces.
  const content = 'faces' in block ? <Faces {...block} onAct={onAct} /> : contentOf(block)
  if (content) {
    // A section's own heading opens what belongs to all of it.
    return open && title === undefined ? (
      <button type="button" class="flex w-full items-center gap-2 text-left" onClick={() => onAct(open)}>
        <span class="min-w-0 flex-1">{content}</span>
        <Icon name="next" class="flex-none text-faint" />
      </button>
    ) : (
      content
    )
  }
  // Reached when the content is falsy; add wins over none if a block carries both.
  if (add)
    return (
      <Button block class="border-dashed!" onClick={() => onAct(add.act)}>
        <span class="flex items-center gap-1">
          <Icon name="plus" class="size-5!" />
          {add.text}
        </span>
      </Button>
    )
  return none ? <Nothing text={none} /> : null
}

/** Nothing when the record leaves it empty. */
function contentOf(block: Exclude<Block, { faces: unknown }>) {
  // The presence of a key decides, not its value: { pictures: undefined } still lands in the
  // pictures branch, gives null there, and so lets add or none step in.
  if ('heading' in block)
    return (
      <div class="flex items-start justify-between gap-3">
        <h2 class={['text-lg leading-snug font-medium wrap-anywhere', !block.markup && 'whitespace-pre-line']}>
          {block.markup ? <RichText markup={block.heading} /> : block.heading}
        </h2>
        {block.badge && <Badge look={block.badge} />}
      </div>
    )
  if ('text' in block) return saysSomething(block.text) && <RichText markup={block.text} />
  if ('banner' in block)
    return block.banner && <img class="max-h-56 w-full rounded-lg bg-ground object-cover" src={block.banner} alt="" />
  if ('facts' in block)
    return block.facts
      .filter(([, text]) => textOf(text))
      .map(([icon, text]) => (
        <p key={icon} class="mt-2 flex gap-2 wrap-anywhere first:mt-0">
          <Icon name={icon} class="mt-0.5 size-5! text-muted" />
          <Dated text={textOf(text)} />
        </p>
      ))
  if ('pictures' in block) return block.pictures?.length ? <Gallery {...block} /> : null
  if ('blank' in block)
    return (
      <span class="grid size-28 place-items-center rounded-lg bg-ground text-muted">
        <RowPicture icon={block.blank} />
      </span>
    )
  if ('files' in block) return block.files.length ? <Attachments files={block.files} registry={block.registry} /> : null
  if ('names' in block) return block.names?.length ? <FileNames names={block.names} hint={block.hint} /> : null
  // A count left undefined shows as 0, and 人 follows it unless the block names a unit. The element
  // is there even when all counts are 0.
  if ('counts' in block)
    return (
      <span class="flex flex-wrap gap-x-4 gap-y-2">
        {block.counts.map(([label, count = 0]) => (
          <span key={label} class="text-muted">
            {label} <b class="text-lg font-medium text-ink">{count}</b>
            {block.unit ?? '人'}
          </span>
        ))}
      </span>
    )
  // Cards bring no id, so they are keyed by their place. The negative margin of the list offsets
  // the mb-3 under the last card.
  if ('cards' in block)
    return (
      !!block.cards?.length && (
        <InnerList
          class="-mb-3"
          items={block.cards}
          row={(card, at) => <RecordCard key={at} class="mx-0! mt-0! mb-3 w-full! bg-ground!" {...card} />}
        />
      )
    )
  if ('people' in block) return block.people?.length ? <People {...block} /> : null
  if ('labels' in block)
    return (
      <p class="flex flex-wrap gap-x-4 text-sm text-muted">
        {block.labels.map(label => (
          <span key={label}>{label}</span>
        ))}
      </p>
    )
  if ('value' in block)
    return (
      <span class="block">
        <span class="block text-muted">{block.label}</span>
        <span class="block wrap-anywhere">{block.value}</span>
      </span>
    )
  // By now only lines is left of the union, so it needs no check. A new kind of Content must be
  // tested above this return.
  return block.lines?.length
    ? block.lines.map(line => (
        <p key={line} class="whitespace-pre-line wrap-anywhere">
          <Dated text={line} />
        </p>
      ))
    : null
}

type FacesProps = Extract<Block, { faces: unknown }> & { onAct: (act: Act) => void }

/**
 * A tap on a face builds an Act with to() and passes it to onAct, which runs it. With all set to
 * false the arrow at the end is left out.
 */
function Faces({ faces, label, screen, all, onAct }: FacesProps) {
  return (
    <div class="flex min-h-11 flex-wrap items-center gap-1 border-t border-line pt-2">
      {/* Large letters may take a line of their own. */}
      <span class="min-w-max flex-1">{label}</span>
      <span class="ml-auto flex items-center gap-1">
        {faces.map(({ _id: userId, name, avatar }) => (
          <button
            key={userId}
            type="button"
            class="flex-none"
            aria-label={name}
            onClick={() => onAct(to(screen, { userId }))}
          >
            <Avatar class="size-11 border-2 border-white" fileId={avatar} />
          </button>
        ))}
        {all && <IconButton class="-mr-3 text-faint" icon="next" label="全部" onTap={() => onAct(all)} />}
      </span>
    </div>
  )
}

function People({ people, screen }: Extract<Block, { people: unknown }>) {
  const vek = useVek()
  // A row can be tapped only when the block names a screen and the person has an _id; otherwise
  // onTap stays undefined. People without an _id are keyed by their place.
  const row = (person: DetailPerson, at: number) => (
    <PersonRow
      key={person._id ?? at}
      person={person}
      onTap={screen && person._id ? () => vek.open(screen, { userId: person._id }) : undefined}
    />
  )
  return <InnerList class="-mx-4" items={people ?? []} row={row} />
}
