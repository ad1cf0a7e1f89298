/*
 * Draws a settings menu whose rows and their order come from a prop, with a sign-out button below
 * it and a sheet for the font size. All taps go through one function, which opens the row's page
 * or runs a local act, so the markup need not know which kind a row is. Signing out is handed to a
 * confirmation first and runs from there.
 */
import { Button, Cell, CellGroup } from 'vant'
import { defineComponent, shallowRef } from 'vue'
import { signOut } from '../core/client/sign_out'
import { useVek } from '../core/client/vek'
import { Icon, type IconName } from '../core/kit/display/icon'
import { Page } from '../core/kit/page/page'
import { FontSheet } from './font_sheet'
import { rateApp } from './rate_app'

/** Rows of the menu: most lead to a screen beside it. */
const rows = {
  rate: { label: '评分鼓励', icon: 'star' },
  password: { label: '修改密码', icon: 'lock', page: 'password.html' },
  font: { label: '字体大小', icon: 'font' },
  login: { label: '登录设置', icon: 'phone', page: 'loginsettings.html' },
  about: { label: '关于我们', icon: 'info', page: 'aboutUs.html' },
  agreement: { label: '隐私协议', icon: 'shield', page: 'agreement.html' },
} satisfies Record<string, { label: string; icon: IconName; page?: string }>

/**
 * Derived from the table above, so a row added there is at once a valid name in the rows prop.
 */
type SettingsRow = keyof typeof rows

export default defineComponent({
  props: { rows: { type: Array as () => SettingsRow[], required: true } },
  setup(props) {
    const vek = useVek()
    const choosingFont = shallowRef(false)
    // For the rows without a page. The type is partial, so a new row with neither a page nor an
    // entry here still compiles, and a tap on it does nothing.
    const acts: Partial<Record<SettingsRow, () => void>> = {
      rate: () => rateApp(vek),
      font: () => {
        choosingFont.value = true
      },
    }
    // The test for page works as a type guard because satisfies keeps the shape of each row. A
    // page wins over an act: password opens password.html, while font has no page and so raises
    // the sheet.
    const tap = (name: SettingsRow) => {
      const row = rows[name]
      if ('page' in row) vek.open(row.page)
      else acts[name]?.()
    }
    return () => (
      <Page title="设置" ground>
        <CellGroup inset class="mt-3!">
          {props.rows.map(name => (
            <Cell
              key={name}
              title={rows[name].label}
              isLink
              center
              onClick={() => tap(name)}
              v-slots={{ icon: () => <Icon name={rows[name].icon} class="mr-3 text-theme" /> }}
            />
          ))}
        </CellGroup>
        <div class="px-3 py-6">
          <Button block class="text-theme" onClick={() => vek.confirm('确定要退出登录吗？', signOut)}>
            退出登录
          </Button>
        </div>
        <FontSheet v-model:show={choosingFont.value} />
      </Page>
    )
  },
})
