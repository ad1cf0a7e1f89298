/** A form that the server lays out and that members fill in within some time. */
export interface FormRecord {
  _id: string
  title: string
  /** Introduction, as markup. */
  content: string
  /** In seconds. */
  timeLimit: number
  /** 1 research, 2 an exam. */
  type: 1 | 2
  startTime: string
  /** See `formStates`. */
  status: number
  /** 1: the member has filled it in. */
  filled: number
}

export const formStates: Record<number, string | undefined> = { 1: '未开始', 2: '已结束', 3: '进行中' }

export interface FormParams {
  form: FormRecord
  /** Id of the window that lists the form. */
  parentWebviewId: string
}
