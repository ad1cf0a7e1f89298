import { shallowReactive } from 'vue'
import type { Vek } from '../../core/client/vek'
import { readPage } from '../../core/kit/lists/pages'
import { useAnswer } from '../../core/kit/page/record'
import { type Request, type RuleTree, useRuleTree } from '../rules/rule_tree'
import type { Quota, QuotaClass, QuotasParams, RuleOption } from './evaluation_record'

interface Quotas {
  tree?: RuleTree<QuotaClass, Quota>
  /** What criteria are answered by; none where it is numbers. */
  options: RuleOption[]
  /** Whether all that the page needs has come; without options to choose from there is nothing to show. */
  ready: () => boolean
}

/** The criteria of an evaluation. Where they are answered by options, these come first. */
export function useQuotas(
  vek: Vek,
  { baseId, ruleid }: Partial<QuotasParams>,
  quotas: (quotaClass: string) => Request,
): Quotas {
  const state = shallowReactive({ lacksOptions: false })
  const found: Quotas = shallowReactive({
    tree: undefined,
    options: [],
    ready: () => state.lacksOptions || !!found.tree?.roots.value,
  })
  const build = () => {
    const classes: Request = ['democratic/quotaClassify/queryByBasicId', { basicId: baseId }]
    found.tree = useRuleTree<QuotaClass, Quota>(vek, classes, quotas, ({ detail }) => detail !== undefined)
  }
  if (!ruleid) build()
  else {
    const read = (answer: unknown) => readPage<RuleOption>(answer)?.items
    const take = (options: RuleOption[]) => {
      found.options = options
      state.lacksOptions = !options.length
      if (options.length) build()
    }
    const asked = { ruleSettingId: ruleid }
    useAnswer(vek, 'democratic/ruleOptions/queryByRuleSettingId', asked, read, take, { firm: true })
  }
  return found
}
