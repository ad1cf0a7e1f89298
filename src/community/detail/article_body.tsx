import { defineComponent, type FunctionalComponent, shallowRef } from 'vue'
import type { RemoteFile } from '../../core/client/download_store'
import { fileAddress } from '../../core/client/stored_files'
import { textOf } from '../../core/client/texts'
import { Attachments } from '../../core/kit/display/attachments'
import { AudioBar } from '../../core/kit/display/audio_bar'
import { MediaPlayer } from '../../core/kit/display/media_player'
import { RichText } from '../../core/kit/display/rich_text'
import type { FullArticle } from './article_record'

interface Props {
  title: string
  /** Markup. */
  source?: string
  time?: string
  text?: string
}

/** What an article says. What is played stands above its text, what belongs to it below. */
export const ArticleBody: FunctionalComponent<Props> = ({ title, source, time, text }, { slots }) => (
  <article class="px-4 py-5">
    <h2 class="text-xl leading-snug font-medium wrap-anywhere">{title}</h2>
    <div class="mt-2 mb-4 flex flex-wrap gap-x-4 text-sm text-muted">
      {textOf(source) && <RichText markup={source} />}
      <span>{time}</span>
    </div>
    <div class="mb-4 grid grid-cols-1 gap-3 empty:hidden">{slots.above?.()}</div>
    <RichText markup={text} />
    <div class="mt-5 grid grid-cols-1 gap-3 empty:hidden">{slots.default?.()}</div>
  </article>
)

/** Attachments, told by lists that run parallel; without ids there are none. */
function filesOf({ filePathStrs, filePathList, fileNameList }: FullArticle): RemoteFile[] {
  const ids = textOf(filePathStrs).split(',')
  return ids.flatMap((id, at) => {
    const address = filePathList?.[at]
    return id && address ? [{ id, address, name: fileNameList?.[at] ?? id }] : []
  })
}

/** News of the tenant, with its recording and its film on top. */
export const newsBody = ({ _id, title, createTime, content, videoPath, bgMusic }: FullArticle) => (
  <ArticleBody title={title} time={createTime} text={content}>
    {{
      above: () => [
        bgMusic && <AudioBar title="音频" source={fileAddress(bgMusic)} />,
        videoPath && <MediaPlayer kind="video2" source={fileAddress(videoPath)} record={{ chapterId: _id }} />,
      ],
    }}
  </ArticleBody>
)

/** Music that can be put away. */
const Music = defineComponent((props: { source: string }) => {
  const closed = shallowRef(false)
  const close = () => {
    closed.value = true
  }
  return () => !closed.value && <AudioBar title="音乐" source={props.source} onClose={close} />
})

/** An article of a module, with its music and its files. */
export function moduleBody(article: FullArticle) {
  const { title, createTime, content, bgMusic } = article
  const files = filesOf(article)
  return (
    <ArticleBody title={title} time={createTime} text={content}>
      {bgMusic && <Music source={fileAddress(bgMusic)} />}
      {files.length > 0 && <Attachments files={files} registry="articles" />}
    </ArticleBody>
  )
}

/** News of the libraries and of the party's affairs. */
export const libraryBody = ({ title, libSource, speTime, content }: FullArticle) => (
  <ArticleBody title={title} source={libSource} time={speTime} text={content} />
)

/** A news flash, or an article whose music begins by itself. */
export const flashBody = ({ title, createTime, content, bgMusic }: FullArticle) => (
  <ArticleBody title={title} time={createTime} text={content}>
    {bgMusic && (
      // biome-ignore lint/a11y/useMediaCaption: music without words
      <audio autoplay src={fileAddress(bgMusic)}>
        当前浏览器不支持audio
      </audio>
    )}
  </ArticleBody>
)

/** An article that is told beneath its title only. */
export const introduction = ({ title, content }: FullArticle) => (
  <div class="px-4 py-5">
    <h2 class="text-xl leading-snug font-medium wrap-anywhere">{title}</h2>
    <h3 class="mt-4 mb-2 font-medium">简介</h3>
    <RichText markup={content} />
  </div>
)
