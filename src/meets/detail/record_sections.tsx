import { Button } from 'vant'
import { useVek } from '../../core/client/vek'
import { FileRows } from '../../core/kit/display/attachments'
import { Gallery } from '../../core/kit/display/gallery'
import { Icon } from '../../core/kit/display/icon'
import { RichText } from '../../core/kit/display/rich_text'
import { Nothing, Section } from '../../core/kit/page/section'
import type { MeetingRecord } from '../meeting_record'

interface FileProps {
  names?: string[] | null
  /** What stands there without files. */
  none?: string
  /** What a tap says. */
  hint?: string
}

/** Files of a meeting, which only a computer opens. */
export function FileNames({ names, none, hint = '请到PC端查看' }: FileProps) {
  const vek = useVek()
  if (!names?.length) return <Nothing text={none} />
  return <FileRows names={names} onTap={() => vek.toast(hint)} />
}

interface Props {
  meeting?: MeetingRecord
  /** Open the uploads, which are offered while there is nothing yet; without them the record can only be read. */
  onPhotos?: () => void
  onMinutes?: () => void
  /** Names of the attachments; those of the record when left out. */
  files?: string[] | null
  noFiles?: string
}

/** What is left of a meeting once it is over: photos, minutes and attachments. */
export function RecordSections({ meeting = {} as MeetingRecord, onPhotos, onMinutes, files, noFiles }: Props) {
  const { conferImagesUrls, conferImagesPreviewUrls, minCont, minutisgeUrls, minutisgePreviewUrls } = meeting
  const upload = (text: string, open?: () => void) =>
    open ? (
      <Button block class="border-dashed!" onClick={open}>
        <span class="flex items-center gap-1">
          <Icon name="plus" class="size-5!" />
          {text}
        </span>
      </Button>
    ) : (
      <Nothing />
    )
  return (
    <>
      <Section title="现场图片" note={onPhotos && '图片最多支持9张'}>
        {conferImagesUrls?.length ? (
          <Gallery pictures={conferImagesUrls} previews={conferImagesPreviewUrls} />
        ) : (
          upload('拍照上传', onPhotos)
        )}
      </Section>
      <Section title="会议记录">
        {minCont && <RichText markup={minCont} />}
        {!!minutisgeUrls?.length && <Gallery pictures={minutisgeUrls} previews={minutisgePreviewUrls} />}
        {!minCont && !minutisgeUrls?.length && upload('点击上传', onMinutes)}
      </Section>
      <Section title="会议附件">
        <FileNames names={files ?? meeting.minfileNames} none={noFiles} />
      </Section>
    </>
  )
}
