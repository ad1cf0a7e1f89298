import type { FieldValue, NodeField } from '../../src/workflow/workflow_record'
import type { Person, Tenant } from '../tenant/tenant'

/** The ways that the tenant's administrator has laid out: each is a chain of stations over one form. */

export interface FormField extends Omit<NodeField, 'value' | 'readOnly'> {
  /** The station that fills it in; later ones read it. The first one, unless it says otherwise. */
  station?: number
  /** What it holds from the start. */
  initial?: (starter: Person) => FieldValue
  /** Nobody changes what it holds. */
  fixed?: boolean
  /** The field with the time before which this one cannot lie. */
  after?: string
}

export interface Station {
  name: string
  /** Who may handle it; where one is chosen, the candidates. */
  people: (tenant: Tenant, starter: Person) => Person[]
  /** All of them handle it side by side; otherwise the first one does it for the others. */
  together?: boolean
  /** The handler before picks the one who does it. */
  chosen?: boolean
  actions: number[]
  /** Everyone who handles it fills these in for himself. */
  fields?: FormField[]
}

export interface Definition {
  _id: string
  name: string
  form: FormField[]
  stations: Station[]
}

const field = (name: string, nameDisp: string, dataType: number, more: Partial<FormField> = {}): FormField => ({
  name,
  nameDisp,
  dataType,
  workflowFromType: 1,
  ...more,
})
const ownField = (name: string, nameDisp: string, dataType: number, more: Partial<FormField> = {}): FormField =>
  field(name, nameDisp, dataType, { workflowFromType: 2, ...more })

const required = { required: true }
const options = (...valueOptionList: string[]) => ({ valueOptionList })

const byPhone =
  (...phones: string[]) =>
  (tenant: Tenant) =>
    phones.flatMap(phone => tenant.account(phone) ?? [])

const office = byPhone('13800000001', '13800000002')
const others = (people: Person[], { _id }: Person) => people.filter(person => person._id !== _id)

/** The secretary of the starter's branch; for the secretary's own matters, the office. */
function secretary(tenant: Tenant, starter: Person): Person[] {
  const [found] = others(tenant.members(starter.bumenId), starter).filter(({ isrec }) => isrec)
  return found ? [found] : others(office(tenant), starter).slice(0, 1)
}

const start = (name: string): Station => ({ name, people: (_, starter) => [starter], actions: [1, 4, 10] })
const everything = [1, 2, 3, 4, 9, 10]

/** Signs purchases for the store; like the two accounts of the office, in the classic edition. */
export const storekeeper = '13900000209'

export const definitions: Definition[] = [
  {
    _id: '8001',
    name: '请假申请',
    form: [
      field('applicant', '申请人', 11, { fixed: true, initial: ({ name }) => name }),
      field('branch', '所在支部', 12, { fixed: true, initial: ({ bumenName }) => bumenName }),
      field('kind', '请假类型', 5, { ...required, ...options('年休假', '事假', '病假', '婚假', '探亲假') }),
      field('from', '开始时间', 4, required),
      field('to', '结束时间', 4, { ...required, after: 'from' }),
      field('reason', '请假事由', 7, required),
      field('proof', '证明材料', 10),
    ],
    stations: [
      start('填写申请'),
      { name: '书记审批', people: secretary, actions: everything },
      {
        name: '人事备案',
        people: office,
        actions: everything,
        fields: [ownField('number', '备案编号', 0, required)],
      },
    ],
  },
  {
    _id: '8002',
    name: '物资采购',
    form: [
      field('goods', '采购物品', 0, required),
      field('amount', '数量', 1, required),
      field('budget', '预算金额（元）', 3, required),
      field('purpose', '用途说明', 7),
      field('samples', '样品图片', 10),
      field('list', '需求清单', 9),
    ],
    stations: [
      start('填写采购单'),
      {
        name: '部门会签',
        people: byPhone('13800000001', '13800000002', storekeeper),
        together: true,
        actions: everything,
        fields: [
          ownField('stock', '本部门库存', 5, { ...required, ...options('充足', '不足', '没有') }),
          ownField('price', '建议单价（元）', 3),
        ],
      },
      {
        name: '采购执行',
        people: (tenant, starter) =>
          [...office(tenant), ...others(tenant.members(starter.bumenId), starter).slice(0, 9)].filter(
            (person, at, all) => all.indexOf(person) === at,
          ),
        chosen: true,
        actions: everything,
        fields: [ownField('paid', '实际金额（元）', 3, required), ownField('arrival', '到货时间', 4)],
      },
    ],
  },
  {
    _id: '8003',
    name: '活动方案',
    form: [
      field('subject', '活动名称', 0, required),
      field('headcount', '参加人数', 1, required),
      field('contact', '联系电话', 2),
      field('cost', '人均费用（元）', 3),
      field('moment', '活动时间', 4, required),
      field('place', '活动地点', 5, { ...required, ...options('党员活动室', '多功能报告厅', '港区现场') }),
      field('needs', '所需设备', 6, { ...required, ...options('投影', '音响', '白板', '横幅') }),
      field('plan', '活动方案', 7),
      field('importance', '重要程度（1至5分）', 8),
      field('template', '方案模板', 9, { initial: () => [{ path: 'agenda.pdf', name: '会议议程.pdf' }] }),
      field('pictures', '场地图片', 10),
      field('person', '负责人工号', 11),
      field('unit', '承办支部编号', 12),
      field('urgent', '是否加急（1是 0否）', 13),
      field('scope', '公开范围（1支部 2总支 3全部）', 14),
    ],
    stations: [
      start('填写方案'),
      {
        name: '方案核对',
        people: (tenant, starter) => others(office(tenant), starter),
        // The last two are for the administration's own pages.
        actions: [1, 3, 4, 10, 11, 12],
        fields: [
          ownField('verdict', '核对结论', 5, { ...required, ...options('材料齐全', '需要补充') }),
          ownField('evidence', '核对材料', 9),
        ],
      },
    ],
  },
]
