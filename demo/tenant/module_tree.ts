/**
 * Every function module of the tenant with its categories: name, kind, code and, where it isn't the party's,
 * organisation system. The journal (dangJianKanWu) is left out: this tenant has not set it up. New modules go to the
 * end, since ids follow the order.
 */
export const moduleTree = `
学习教育 0 xueXiJiaoYu
  学习通知 10 xueXiTongZhi
  学习课堂 0 xueXiKeTang
    必修课程 12 biXiuKeCheng
    选修课程 12 xuanXiuKeCheng
    学习统计 14 xueXiTongJi
  学习资料 0 xueXiZiLiao
    本地资料 15 benDiZiLiao
    网络资料 16 wangLuoZiLiao
    新闻资料 18 xinWenZiLiao
  理论文章 1 liLunWenZhang
党建要闻 0 dangJianYaoWen
  集团要闻 1 jiTuanYaoWen
  基层动态 1 jiCengDongTai
  媒体关注 18 meiTiGuanZhu
单位要情 1 danWeiYaoQing
讲话精神 15 jiangHuaJingShen
政策文件 2 zhengCeWenJian
  党内法规 15 dangNeiFaGui
  组织工作 15 zuZhiGongZuo
  纪律监督 15 jiLvJianDu
  安全生产 16 anQuanShengChan
  人事制度 15 renShiZhiDu
干部人事管理 0 ganBuRenShiGuanLi
党员管理 0 dangYuanGuanLi
党务工作者 1 dangWuGongZuoZhe
专题活动 0 zhuanTiHuoDong
  主题教育 0 zhuTiJiaoYu
    专题学习 1 zhuTiXueXi
    专题活动 3 zhuTiHuoDong
    心得交流 5 zhuTiJiaoLiu
  清风江岸 1 qingFengJiangAn
  志愿服务 3 zhiYuanFuWu
荣誉墙 0 rongYuQiang
  先进集体 0 xianJinJiTi
    红旗党支部 8 hongQiZhiBu
    党员示范岗 8 dangYuanShiFanGang
  优秀个人 0 youXiuGeRen
    优秀党员 9 youXiuDangYuan
    优秀党务工作者 9 youXiuDangWu
    先锋故事 1 xianFengGuShi
  表彰活动 3 biaoZhangHuoDong
  我来点赞 5 woLaiDianZan
政治生活 4 zhengZhiShengHuo
三会一课 0 threeLessons
  党员大会 4 threeLessonsDangYuanDaHui
  支部委员会 4 threeLessonsZhiBuWeiYuanHui
  党小组会 4 threeLessonsDangXiaoZuHui
  党课 4 threeLessonsDangKe
工会要闻 1 GHGongHuiYaoWen 1
讲话文件 15 GHZhongYaoJiangHua 1
活动开展 0 GHHuoDongZhanKai 1
  文体活动 3 GHWenTiHuoDong 1
  活动剪影 7 GHHuoDongJianYing 1
光荣榜 0 GHGuangRongBang 1
  先进班组 8 GHXianJinBanZu 1
  劳动模范 9 GHLaoDongMoFan 1
会员论坛 5 GHHuiYuanLunTan 1
团情快报 1 GQTTuanQingKuaiBao 2
讲话文件 15 GQTJiangHuaWenJian 2
活动开展 3 GQTHuoDongZhanKai 2
光荣榜 9 GQTGuangRongBang 2
团员论坛 5 GQTTuanYuanLunTan 2
党章问答 15 DYGLDangZhangWenDa
十九大 1 DYGLShiJiuDa
党员应知应会的基本知识 16 DYGLDangYuanYingZhiYingHuiDeJiBenZhiShi
交流园地 5 DYGLJiaoLiuYuanDi
专题教育 0 DYGLZhuanTiJiaoYu
  安全责任教育 1 anQuanJiaoYu
  党性教育 0 dangXingJiaoYu
    学习文章 1 dangXingWenZhang
    现场教学 6 dangXingJiaoXue
  警示教育 1 jingShiJiaoYu
党员培训 12 dangYuanPeiXun
党日活动 6 DYGLDangRiHuoDong
通知公告 11 DYGLTongZhiGongGao
业务培训 12 GBRSGLYeWuPeiXun
学习园地 0 GBRSGLXueXiYuanDi
  学习文章 1 GBRSGLXueXiWenZhang
  学习资料 16 GBRSGLXueXiZiLiao
干部人事工作 1 GBRSGLGanBuRenShiGongZuo
工作通报 15 GBRSGLGongZuoTongBao
政策规定 2 GBRSGLZhengCeGuiDing
  选拔任用 15 GBRSGLXuanBaRenYong
  考核评价 15 GBRSGLKaoHePingJia
  教育培训 15 GBRSGLJiaoYuPeiXun
工作动态 1 GBRSGLGongZuoDongTai
干部监督 13 GBRSGLGanBuJianDu
干部人事交流 5 GBRSGLGanBuRenShiJiaoLiu
通知公告 11 GBRSGLTongZhiGongGao
支部园地 0 zhiBuYuanDi
  支部公告 10 zhiBuGongGao
  值班安排 10 zhiBanAnPai
  组织生活 0 zuZhiShengHuo
    会议与活动 0 huiYiYuHuoDong
      活动通知 10 huoDongTongZhi
      主题党日 6 zhuTiDangRi
      公益活动 3 gongYiHuoDong
      活动记录 7 huoDongJiLu
    学习交流 5 xueXiJiaoLiu
    事项通知 11 shiXiangTongZhi
  支部风采 1 zhiBuFengCai
  书记信箱 13 zhiBuXinXiang
互动交流 5 huDongJiaoLiu
通知公告 11 tongZhiGongGao
书记信箱 13 shuJiXinXiang
数据统计 14 shuJuTongJi
任务中心 19 renWuZhongXin
党建考核 22 dangJianKaoHe
民主评议 21 minZhuPingYi
考核评议 0 kaoHePingYi
  组织考核 22 zuZhiKaoHe
  人员考核 22 renYuanKaoHe
  民主评议 21 kaoHeMinZhuPingYi
单位要闻 1 danWenYaoWen
订阅号 0 dingYueHao
  港口一线 1 dyhGangKou
  理论学习 1 dyhLiLun
  清风江岸 1 dyhQingFeng
  先锋人物 1 dyhXianFeng
  青年之声 1 dyhQingNian
  职工之家 1 dyhZhiGong
  江岸集团党员教育培训中心官方订阅号 1 dyhPeiXun
  安全生产 1 dyhAnQuan
  法律服务 1 dyhFaLv
  离退休园地 1 dyhLiTui
  红色故事 1 dyhGuShi
  读书会 1 dyhDuShu
`
