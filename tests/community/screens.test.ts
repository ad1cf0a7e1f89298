/*
 * Hands the community screens to the shared screen test, together with parameters for them by
 * path. Ids that are looked up here follow the demo's records for the tenant when those change,
 * while ids written out as strings are not checked against them.
 */
import { isPartOf, letters } from '../../demo/community/letters'
import { notes } from '../../demo/community/notes'
import { posts } from '../../demo/community/posts'
import { commentsOn } from '../../demo/community/social'
import { moduleDocuments, moduleNews } from '../../demo/custom_pages/module_articles'
import { articles } from '../../demo/home/articles'
import screens from '../../src/community/screens'
import { testScreens } from '../every_screen'

testScreens(screens, {
  params({ tenant }) {
    const [{ _id: messageId }] = posts(tenant)
    const [{ _id: newsId }] = articles(tenant)
    // The parent is the root of the first comment that has one. The demo's third article therefore
    // has to keep such a comment, or taking `root` from undefined throws.
    const { root: comment } = commentsOn(tenant, 99, articles(tenant)[2]._id).find(({ root }) => root)!
    const [{ _id: moduleNewsId, title }] = moduleNews(tenant)
    // The two mailbox screens open for different accounts, so each needs a letter in which its
    // account takes part. An account without any letter throws at `_id`.
    const letterOf = (phone: string) => ({
      mailboxId: letters(tenant).find(letter => isPartOf(letter, tenant.account(phone)!))!._id,
    })
    return {
      '': { messageId, newsId, parentId: comment!._id, groupId: '882', groupName: '书友会' },
      'gaiban/study/gainedDetail': { messageId: '', gainedId: notes(tenant)[0]._id },
      'gaiban/study/gainedGroup': { groupId: '921', groupName: '党史学习' },
      'dy/theme/imgtext/imgtext': { newsId: moduleNewsId, titles: title },
      'dy/theme/imgtext/videodetail': { newsId: moduleNewsId, titles: title },
      'dy/theme/imgtext/lilbraryNews': { newsId: moduleDocuments(tenant)[0]._id },
      'dy/theme/imgtext/detailMarquee': { newsId: '', marqueeId: '6101' },
      'gaiban/news/detailMarquee': { newsId: moduleNewsId, type: 1 },
      'gaiban/manage/partyAffairs/partyAffairsdetails': { newsId: '640001' },
      'gaiban/index/newslist': { golistid: '500', Nav: '头条要闻' },
      'gaiban/index/specialList': { pId: '6511', pName: '学习贯彻' },
      'gaiban/index/openUrl': { urls: 'https://example.org/' },
      'dy/theme/consultation/mailboxDetail': letterOf('13800000001'),
      'gaiban/manage/mailboxDetail': letterOf('13800000003'),
      'gaiban/forum/publish2': { a: 3, content: '标题', imga: '[]' },
    }
  },
})
