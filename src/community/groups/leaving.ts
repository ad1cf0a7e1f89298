import type { Submission } from '../../core/kit/forms/submission'

/** Leaving a group, from its page or from the list. */
export const leaving = {
  question: '你确定要退出该群吗？',
  endpoint: 'group/quitGroup',
  done: '退群成功',
  how: { failed: '操作失败', voice: 'alert' } satisfies Submission,
}
