/*
 * Defines two tile menus, one for work plans and one for the journal. `records` makes a journal
 * tile from a type number, which gives the label, and a list name, which gives the page. Only
 * tiles that lead to the shared 'studyEducation' list carry their type as a parameter.
 */
import { type MenuEntry, menuScreen } from '../core/kit/modules/menu_screen'
import { type JournalParams, recordNames } from './journal/work_record'

/** The records of one type of the journal; several types share a list. */
const records = (type: number, icon: MenuEntry['icon'], list = 'studyEducation'): MenuEntry => ({
  label: recordNames[type],
  icon,
  page: `${list}.html`,
  params: list === 'studyEducation' ? ({ type } satisfies JournalParams) : undefined,
})

/**
 * `records(8, 'eye')` leads to 'studyEducation.html' with `{ type: 8 }`, while `records(1,
 * 'people', 'teamAnalysis')` leads to 'teamAnalysis.html' without parameters. A new type needs its
 * entry in `recordNames` first, or the tile has no label and `typeOf` turns the type into 4.
 */
export default menuScreen({
  plans: {
    title: '工作计划',
    groups: [
      {
        layout: 'list',
        tiles: [
          { label: '待完成工作', icon: 'clock', page: 'finishWait.html' },
          { label: '已完成工作', icon: 'checklist', page: 'overFinish.html' },
          { label: '全部计划', icon: 'calendar', page: 'allWork.html' },
          { label: '各支部计划', icon: 'organization', page: 'generalBranch.html', role: 'gzjhckqx' },
        ],
      },
    ],
  },
  journal: {
    title: '工作记录',
    groups: [
      {
        title: '工作纪实',
        columns: 3,
        tiles: [
          records(4, 'study'),
          records(5, 'discussion', 'appointTalk'),
          records(6, 'headphones'),
          records(7, 'report'),
          records(8, 'eye'),
          records(9, 'presentation'),
          records(10, 'shield'),
          records(11, 'work'),
          records(12, 'more'),
        ],
      },
      {
        title: '队伍管理',
        columns: 3,
        tiles: [
          records(1, 'people', 'teamAnalysis'),
          records(2, 'flag', 'buildConstruction'),
          records(3, 'checklist', 'superviseCheck'),
        ],
      },
    ],
  },
})
