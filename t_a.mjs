/*
 * Takes a phone page through five screens of party member development and saves six pictures, the
 * extra one showing the first form after 提交 is tapped. The steps share one page, so each screen is
 * left before the next one opens.
 */
import { phone } from '/work/helpers/shot.mjs'
import { mkdirSync } from 'fs'
mkdirSync('/tmp/dev_process',{recursive:true})
const p = await phone({ port: 5308, phone: '13800000001', width: +process.argv[2]||375, font: +process.argv[3]||undefined })
const d='dy/manage/partyMemberDeveloper/'
/**
 * Goes into the picture names, so a run at width 320 writes a1320.png beside the a1.png of a
 * default run.
 */
const n=process.argv[2]??''
await p.open(d+'uploadBranchYIJI',{_id:'1',stKey:'f1d',type:1}); await p.shot(`/tmp/dev_process/a1${n}.png`)
await p.tap('提交'); await p.shot(`/tmp/dev_process/a2${n}.png`); await p.back()
await p.open(d+'uploadTalkRecord',{procedureId:'1',userId:'1',names:'组织谈话'}); await p.shot(`/tmp/dev_process/a3${n}.png`);await p.back()
await p.open(d+'uoloadPartyRecord',{procedureId:'1',userId:'1',names:'集中培训'}); await p.shot(`/tmp/dev_process/a4${n}.png`);await p.back()
await p.open(d+'joinPart_yzs',{_id:'1',stKey:'Volbook'}); await p.shot(`/tmp/dev_process/a5${n}.png`);await p.back()
await p.open(d+'addThoughtReport',{_id:'1',sx:'aidea',type:0}); await p.shot(`/tmp/dev_process/a6${n}.png`);await p.back()
await p.end()
