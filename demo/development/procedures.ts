import { lines } from '../tenant/module_records'

/** A step of the process as the tenant has set it up. */
export interface PlannedProcedure {
  _id: string
  name: string
  /** 1 one document, 2 thought reports, 3 talks, 4 trainings, 5 people, 6 an approval, 7 a record. */
  type: number
  /** Done by the person; everything else is the organisers'. */
  own: boolean
  remarks: string
}

export const isSubmission = ({ type }: PlannedProcedure) => type === 6 || type === 7

/** Stage by stage; the last procedure of each leads to the next. */
const plan = `
入党申请人
1|入党申请书|own|用黑色签字笔手写，拍照上传
5|指定谈话人||由支部书记、副书记或组织委员担任
3|组织谈话||收到申请书后一个月内完成
7|列为积极分子备案||报上级党委备案

入党积极分子
5|培养联系人||指定一至两名正式党员
2|思想汇报|own|每季度一篇
4|党课培训||每年不少于24学时
3|培养谈话||每半年一次
6|列为发展对象审批||报上级党委审批

发展对象
5|入党介绍人||一般由培养联系人担任
1|政治审查||函调和谈话后形成结论
4|集中培训||不少于三天或24学时
1|支部大会决议||附票决情况
6|接收预备党员审批||报上级党委审批

预备党员
2|预备期思想汇报|own|每季度一篇
1|转正申请书|own|预备期满前一周内提交
3|转正谈话||由支部委员会指定专人
6|转正审批||报上级党委审批

正式党员
`

export const stagePlan = plan
  .trim()
  .split('\n\n')
  .map((part, stage) => {
    const [[title], ...rows] = lines(part)
    const procedures = rows.map(
      ([type, name, own, remarks], at): PlannedProcedure => ({
        _id: String(8801 + stage * 100 + at),
        name,
        type: Number(type),
        own: !!own,
        remarks,
      }),
    )
    return { title, procedures }
  })

export const allProcedures = stagePlan.flatMap(({ procedures }) => procedures)

/** The place of its stage. */
export const stageOf = (procedure: PlannedProcedure): number =>
  stagePlan.findIndex(({ procedures }) => procedures.includes(procedure))
