import { expect } from 'vitest'
import { userEvent } from 'vitest/browser'
import { pendingToast } from '../src/platform/windows/dialogs'
import { enter, gone, only, see, tap, until } from './phone'

/** The row of the form on top that has this label. */
export function rowOf(label: string): HTMLElement {
  const rows = [...document.querySelectorAll<HTMLElement>('section:not([inert]) .van-field')]
  return rows.find(row => row.querySelector('.van-field__label')?.textContent === label)!
}

/** Types into the field with this label. */
export async function type(label: string, text: string): Promise<void> {
  await see(label)
  await userEvent.fill(only(rowOf(label).querySelector('input, textarea')!), text)
}

/** Writes into the editor of the form. */
export async function write(text: string): Promise<void> {
  const editor = await until(() => {
    const found = document.querySelector<HTMLElement>('section:not([inert]) [contenteditable]')
    expect(found).toBeTruthy()
    return found!
  })
  await userEvent.fill(editor, text)
}

/** Opens a sheet of columns and takes what it offers first, or an option by its name. */
export async function take(label: string, option?: string): Promise<void> {
  await tap(label)
  await see('确认')
  if (option) await tap(option)
  await tap('确认')
  await gone('确认')
}

/** Gives a scanner the text of a code by hand. */
export async function scan(text: string): Promise<void> {
  await tap('输入')
  await enter('粘贴或输入二维码的文字', text)
  await tap('确定')
}

/** What a toast says, as soon as it says so. */
export const said = (text: string) => until(() => expect(pendingToast()).toBe(text))
