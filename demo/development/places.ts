/*
 * Answers the three levels of a place picker, province, city and district, from one text that is
 * parsed into a tree when the module loads. Each query returns a single level, found by the id of
 * the level above. `somePlace` draws on the same tree to give a record a place.
 */
import type { DivisionItem } from '../../src/core/kit/pickers/place_chooser'
import type { PlaceRecord } from '../../src/development/application_record'
import type { Endpoints } from '../answers'

/** Every province with a few of its cities, and a few districts of each. */
const names = `
北京市|北京市 东城区 西城区 朝阳区 海淀区 丰台区 通州区
天津市|天津市 和平区 河西区 南开区 滨海新区
河北省|石家庄市 长安区 桥西区 正定县|保定市 竞秀区 莲池区 涿州市
山西省|太原市 小店区 迎泽区 清徐县|大同市 平城区 云冈区
内蒙古自治区|呼和浩特市 新城区 赛罕区 托克托县|锡林郭勒盟 锡林浩特市 苏尼特左旗
辽宁省|沈阳市 和平区 沈河区 铁西区|大连市 中山区 沙河口区 瓦房店市
吉林省|长春市 南关区 朝阳区 农安县|延边朝鲜族自治州 延吉市 图们市
黑龙江省|哈尔滨市 道里区 南岗区 五常市|大庆市 萨尔图区 让胡路区
上海市|上海市 黄浦区 徐汇区 静安区 浦东新区 崇明区
江苏省|南京市 玄武区 鼓楼区 江宁区|苏州市 姑苏区 吴中区 昆山市
浙江省|杭州市 上城区 西湖区 余杭区|宁波市 海曙区 鄞州区 慈溪市
安徽省|合肥市 庐阳区 蜀山区 肥西县|安庆市 迎江区 桐城市
福建省|福州市 鼓楼区 仓山区 闽侯县|厦门市 思明区 集美区
江西省|南昌市 东湖区 红谷滩区 南昌县|九江市 浔阳区 庐山市
山东省|济南市 历下区 市中区 章丘区|青岛市 市南区 崂山区 胶州市
河南省|郑州市 中原区 金水区 新郑市|信阳市 浉河区 固始县
湖北省|武汉市 江岸区 江汉区 武昌区 洪山区 黄陂区|宜昌市 西陵区 夷陵区 枝江市|恩施土家族苗族自治州 恩施市 利川市
湖南省|长沙市 芙蓉区 岳麓区 浏阳市|湘西土家族苗族自治州 吉首市 凤凰县
广东省|广州市 越秀区 天河区 番禺区|深圳市 福田区 南山区 宝安区
广西壮族自治区|南宁市 青秀区 兴宁区 横州市|桂林市 秀峰区 阳朔县
海南省|海口市 秀英区 龙华区 琼山区|三亚市 海棠区 吉阳区
重庆市|重庆市 渝中区 江北区 沙坪坝区 万州区
四川省|成都市 锦江区 青羊区 都江堰市|凉山彝族自治州 西昌市 会理市
贵州省|贵阳市 南明区 云岩区 清镇市|黔东南苗族侗族自治州 凯里市 黎平县
云南省|昆明市 五华区 盘龙区 安宁市|西双版纳傣族自治州 景洪市 勐海县
西藏自治区|拉萨市 城关区 堆龙德庆区|日喀则市 桑珠孜区 江孜县
陕西省|西安市 新城区 碑林区 雁塔区|延安市 宝塔区 子长市
甘肃省|兰州市 城关区 七里河区 榆中县|酒泉市 肃州区 敦煌市
青海省|西宁市 城中区 城西区 湟中区|海东市 乐都区 平安区
宁夏回族自治区|银川市 兴庆区 金凤区 灵武市|固原市 原州区 西吉县
新疆维吾尔自治区|乌鲁木齐市 天山区 沙依巴克区|巴音郭楞蒙古自治州 库尔勒市 博湖县
台湾省|台北市 中正区 大安区|高雄市 盐埕区 左营区
香港特别行政区|香港岛 中西区 湾仔区 东区|九龙 油尖旺区 九龙城区
澳门特别行政区|澳门半岛 花地玛堂区 圣安多尼堂区`

interface Division extends DivisionItem {
  parts: Division[]
}

const named = (_id: string, name: string, parts: Division[] = []): Division => ({ _id, name, parts })

/**
 * Ids come from the position in the text: 河北省 is the third line and gets 13, its second city 保定市
 * gets 1302, and that city's first district 竞秀区 gets 130201. A line or name put in between shifts
 * the ids of those after it.
 */
const provinces = names
  .trim()
  .split('\n')
  .map((line, at) => {
    const [name, ...cities] = line.split('|')
    const id = String(at + 11)
    return named(
      id,
      name,
      cities.map((line, at) => {
        const [name, ...districts] = line.split(' ')
        const own = `${id}0${at + 1}`
        return named(
          own,
          name,
          districts.map((name, at) => named(`${own}0${at + 1}`, name)),
        )
      }),
    )
  })
/**
 * A district query names only its city, so the cities of all provinces are searched together.
 */
const cities = provinces.flatMap(({ parts }) => parts)

/**
 * Leaves out `parts`, so that an answer holds one level only. An id that matches nothing ends in
 * the default and gives an empty list.
 */
const listed = (divisions: Division[] = []) => divisions.map(({ _id, name }) => ({ _id, name }))
const within = (divisions: Division[], id: string) => listed(divisions.find(({ _id }) => _id === id)?.parts)

export const places: Endpoints = {
  'division/queryProvince': () => listed(provinces),
  'division/queryCity': ({ fields }) => within(provinces, fields.provinceId),
  'division/queryDistrict': ({ fields }) => within(cities, fields.cityId),
}

/** Somewhere to come from, as older records tell it. */
export function somePlace(seed: number): PlaceRecord {
  // The same seed gives the same place. With 34 provinces, 37 leads to 山西省 (37 % 34 = 3), its
  // second city 大同市 (37 % 2 = 1) and there to 云冈区. The seed must be a whole number, not negative,
  // and no province or city may be without parts.
  const province = provinces[seed % provinces.length]
  const city = province.parts[seed % province.parts.length]
  const district = city.parts[seed % city.parts.length]
  return {
    dProvince: province.name,
    dCity: city.name,
    dDistrict: district.name,
  }
}
