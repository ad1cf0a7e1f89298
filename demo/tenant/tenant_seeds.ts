/** What the demo tenant is made of: its branches, the names and facts of its people, and whom a newcomer signs in as. */

export const password = 'demo1234'

export const root = ['中共江岸集团委员会', 'JA']

// General branches with their letter keys, each followed by its branches.
export const tree: [string, string, [string, string][]][] = [
  [
    '机关党总支',
    'JG',
    [
      ['办公室党支部', 'BG'],
      ['组织人事党支部', 'ZZ'],
      ['财务党支部', 'CW'],
      ['审计法务党支部', 'SJ'],
    ],
  ],
  [
    '港务党总支',
    'GW',
    [
      ['装卸一队党支部', 'ZX'],
      ['装卸二队党支部', 'ZX'],
      ['调度中心党支部', 'DD'],
      ['拖轮党支部', 'TL'],
    ],
  ],
  [
    '工程党总支',
    'GC',
    [
      ['设计院党支部', 'SJ'],
      ['第一项目部党支部', 'DY'],
      ['第二项目部党支部', 'DE'],
      ['质量安全党支部', 'ZL'],
    ],
  ],
  [
    '物流党总支',
    'WL',
    [
      ['仓储党支部', 'CC'],
      ['运输车队党支部', 'YS'],
      ['报关党支部', 'BG'],
      ['客户服务党支部', 'KH'],
    ],
  ],
  [
    '科技党总支',
    'KJ',
    [
      ['软件研发党支部', 'RJ'],
      ['数据中心党支部', 'SJ'],
      ['自动化党支部', 'ZD'],
      ['信息安全党支部', 'XX'],
    ],
  ],
  [
    '后勤党总支',
    'HQ',
    [
      ['食堂党支部', 'ST'],
      ['物业党支部', 'WY'],
      ['离退休第一党支部', 'LT'],
      ['离退休第二党支部', 'LT'],
    ],
  ],
]

export const surnames =
  'W王L李Z张L刘C陈Y杨H黄Z赵W吴Z周X徐S孙M马Z朱H胡G郭H何L林G高L罗Z郑L梁X谢S宋T唐X许H韩D邓F冯C曹P彭Z曾X肖T田D董P潘Y袁C蔡J蒋Y余D杜Y叶C程W魏S苏L吕D丁R任L卢Y姚S沈Z钟'

export const given =
  'W伟F芳M敏J静L丽Q强L磊Y洋Y艳Y勇J军J杰T涛M明C超X霞P平G刚G桂H华W文H辉L玲J建G国J佳X鑫B波N宁B斌Y宇H浩K凯X雪F峰M梅H红L兰Y云C晨R瑞Q琪Z志X晓'

export const volks = ['汉族', '汉族', '汉族', '汉族', '汉族', '汉族', '回族', '土家族', '苗族', '满族']

export const educations = ['博士研究生', '硕士研究生', '本科', '专科', '高中及以下']

export const posts = [
  '业务主管',
  '工程师',
  '调度员',
  '会计',
  '技术员',
  '班组长',
  '科员',
  '高级工程师',
  '安全员',
  '项目经理',
]

export const leadingPosts = ['支部书记', '党委委员']

export const jobs = ['管理岗位', '技术岗位', '技能岗位']

export const places = ['湖北武汉', '湖南长沙', '江西九江', '安徽芜湖', '江苏南京', '河南信阳', '四川宜宾', '重庆万州']

/** People that a newcomer signs in as; they stand in the first branches of the tree. */
export const accounts = [
  {
    phone: '13800000001',
    name: '陈建国',
    upperCaseSpell: 'CJG',
    edition: 1,
    officer: true,
    type: 4,
    isrec: 1,
    postName: '党委委员',
  },
  {
    phone: '13800000002',
    name: '刘晓梅',
    upperCaseSpell: 'LXM',
    edition: 1,
    type: 3,
    gender: 1,
    postName: '会计',
    regParty: '',
  },
  {
    phone: '13800000003',
    name: '周志强',
    upperCaseSpell: 'ZZQ',
    edition: 2,
    officer: true,
    type: 4,
    isrec: 1,
    postName: '支部书记',
  },
  { phone: '13800000004', name: '林雪', upperCaseSpell: 'LX', edition: 2, type: 3, gender: 1, postName: '工程师' },
  {
    phone: '13800000005',
    name: '何晨',
    upperCaseSpell: 'HC',
    edition: 2,
    type: 0,
    pub: 1,
    bumenId: '',
    bumenName: '',
    partyBumenName: '',
  },
  {
    phone: '13800000006',
    name: '马瑞',
    upperCaseSpell: 'MR',
    edition: 1,
    type: 3,
    valid: -1,
    postName: '技术员',
    regParty: '',
  },
]

/** More to sign in as, activists and development objects: phone, branch, edition, type. */
export const onTheWay = [
  ['13700000001', 0, 1, 1],
  ['13700000002', 16, 2, 2],
  ['13700000003', 0, 1, 2],
] as const
