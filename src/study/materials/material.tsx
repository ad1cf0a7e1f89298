/*
 * Shows a document's name, its file and its introduction, all taken from the record that the list
 * passes along, so no request is made for them. A tap on the file opens it under `detailRegistry`.
 */
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { FileRows } from '../../core/kit/display/attachments'
import { RichText } from '../../core/kit/display/rich_text'
import { Page } from '../../core/kit/page/page'
import { Section } from '../../core/kit/page/section'
import { detailRegistry, fileOf, type MaterialParams } from './material_document'

/** What a document is about; a tap on its file opens it. */
export default defineComponent(() => {
  const vek = useVek()
  // Despite its name, `datumId` carries the whole record. Without it the page counts as missing
  // and nothing below reads its fields.
  const { datumId: document } = vek.params<MaterialParams>()
  return () => (
    <Page title="学习资料" missing={!document}>
      {document && (
        <>
          <header class="px-4 py-5">
            <h2 class="mb-4 text-xl leading-snug font-medium wrap-anywhere">{document.name}</h2>
            <FileRows names={[document.name]} onTap={() => vek.openOnce(fileOf(document), detailRegistry(document))} />
          </header>
          <Section title="介绍">
            <RichText markup={document.synopsis} />
          </Section>
        </>
      )}
    </Page>
  )
})
