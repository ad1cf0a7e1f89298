type Rule = [type: number, typeName: string, rule: string, points: number, describe: string]

/** Point categories in the order of display, with the rules by which points are earned and lost. */
export const categories: { _id: string; name: string; rules: Rule[] }[] = [
  {
    _id: '901',
    name: '学习积分',
    rules: [
      [1, '视频', '观看视频', 2, '每观看一个视频加2分'],
      [2, '音频', '收听音频', 1, '每收听一段音频加1分'],
      [3, '文档', '阅读文档', 1, '每阅读一篇文档加1分'],
      [99, '新闻', '学习新闻', 1, '每阅读一篇新闻加1分'],
      [909, '每日一读', '完成每日一读', 5, '每完成一天的阅读任务加5分'],
      [4, '考试', '参加考试', 2, '每通过一次考试加2分'],
      [201, '心得', '发表心得', 3, '每发表一篇心得加3分'],
      [202, '心得', '删除心得', -3, '删除心得扣回3分'],
    ],
  },
  {
    _id: '902',
    name: '组织生活积分',
    rules: [
      [81, '三会一课', '参加三会一课', 10, '每参加一次会议加10分'],
      [70, '活动', '参加活动', 5, '每参加一次支部活动加5分'],
    ],
  },
  {
    _id: '903',
    name: '互动积分',
    rules: [
      [401, '评论', '发表评论', 1, '每发表一条评论加1分'],
      [402, '评论', '删除评论', -1, '删除评论扣回1分'],
      [403, '互动', '发布互动', 2, '每发布一条互动加2分'],
      [404, '互动', '删除互动', -2, '删除互动扣回2分'],
    ],
  },
  { _id: '904', name: '奖励积分', rules: [[88, '奖励', '组织奖励', 20, '受到上级党组织表彰加20分']] },
]

/** Each rule by the kind of deed that it is for, with the name of its category. */
export const pointRules = new Map(
  categories.flatMap(({ name: category, rules }) =>
    rules.map(([type, typeName, rule, points]) => [type, { category, typeName, rule, points }] as const),
  ),
)

/** What a deed of that kind is worth. */
export const pointsFor = (type: number): number => pointRules.get(type)?.points ?? 0
