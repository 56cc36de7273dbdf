/*
 * Turns a table of short rows into venues that can be found but not booked: a row becomes one
 * store and one profile under the same id. What the row leaves out, such as tags, court count,
 * area and phone, is worked out from its position, so the data come out the same on each run. City
 * and district names are looked up by the district code.
 */
import { venuePictures } from '../../core/pictures.ts';
import { SPORT_NAMES } from '../../core/sports.ts';
import { stores } from '../../core/stores.ts';
import { districts } from '../../services/location/areas.ts';
import { FIRST_LISTED } from './cast.ts';
import { profiles } from './records.ts';

/** The price is yuan an hour; 0 where the venue posts none. */
type Listing = [
  name: string,
  sportId: number,
  districtCode: string,
  street: string,
  lat: number,
  lon: number,
  price: number,
];

/**
 * Append new rows at the end. A row put in between shifts the index of those after it, and with it
 * their ids, tags, court counts and areas.
 */
const LISTINGS: Listing[] = [
  ['奥森北园网球场', 1, '110105', '科荟路 33 号', 40.0212, 116.3861, 100],
  ['蓝湾游泳馆', 6, '110105', '亮马桥路 46 号', 39.9502, 116.4701, 68],
  ['跃动篮球馆', 3, '110105', '酒仙桥路 14 号', 39.9768, 116.4962, 120],
  ['双井羽林羽毛球馆', 2, '110105', '广渠路 31 号', 39.8945, 116.4712, 70],
  ['燃点健身（国贸店）', 7, '110105', '光华路 9 号', 39.9141, 116.4543, 59],
  ['将台匹克球公园', 24, '110105', '驼房营路 8 号', 39.9702, 116.5071, 80],
  ['东坝绿茵足球公园', 4, '110105', '东坝中路 28 号', 39.9598, 116.5491, 300],
  ['四得乒乓球俱乐部', 5, '110105', '将台西路 9 号', 39.9741, 116.4752, 30],
  ['学院路青云羽毛球馆', 2, '110108', '学院路 15 号', 39.9992, 116.3521, 60],
  ['五棵松星火篮球场', 3, '110108', '复兴路 71 号', 39.9102, 116.2763, 90],
  ['万柳草地网球会', 1, '110108', '万柳中路 6 号', 39.9702, 116.2951, 220],
  ['清河浪花游泳中心', 6, '110108', '清河中街 68 号', 40.0301, 116.3352, 50],
  ['西二旗极光足球场', 4, '110108', '上地十街 1 号', 40.0531, 116.3012, 260],
  ['知春里旋风乒乓馆', 5, '110108', '知春路 56 号', 39.9761, 116.3302, 35],
  ['龙潭湖网球场', 1, '110101', '龙潭路 8 号', 39.8801, 116.4372, 110],
  ['地坛银球乒乓馆', 5, '110101', '和平里中街 14 号', 39.9561, 116.4162, 40],
  ['东直门铁馆健身', 7, '110101', '东中街 40 号', 39.9362, 116.4361, 0],
  ['月坛轻羽羽毛球馆', 2, '110102', '月坛南街 5 号', 39.9142, 116.3512, 80],
  ['陶然碧波游泳馆', 6, '110102', '太平街 12 号', 39.8772, 116.3871, 55],
  ['丽泽空中网球场', 1, '110106', '丽泽路 20 号', 39.8672, 116.3212, 160],
  ['方庄灌篮篮球馆', 3, '110106', '芳古路 3 号', 39.8661, 116.4302, 100],
  ['南苑飞翼足球基地', 4, '110106', '南苑路 99 号', 39.8092, 116.3952, 240],
  ['首钢园匹克球中心', 24, '110107', '石景山路 70 号', 39.9121, 116.1652, 70],
  ['八角翔羽羽毛球馆', 2, '110107', '八角东街 25 号', 39.9112, 116.2101, 50],
  ['运河湾网球公园', 1, '110112', '通胡大街 70 号', 39.9132, 116.6951, 90],
  ['梨园清泉游泳馆', 6, '110112', '云景东路 80 号', 39.8771, 116.6622, 45],
  ['回龙观全民羽毛球馆', 2, '110114', '回龙观西大街 118 号', 40.0792, 116.3241, 45],
  ['天通苑热力篮球公园', 3, '110114', '立汤路 186 号', 40.0662, 116.4131, 80],
  ['后沙峪橡树网球庄园', 1, '110113', '安华街 7 号', 40.0992, 116.5421, 180],
  ['亦庄力场健身工厂', 7, '110115', '荣京东街 3 号', 39.8002, 116.5151, 49],
  ['静安云顶网球场', 1, '310106', '康定路 151 号', 31.2351, 121.4522, 200],
  ['前滩海豚游泳馆', 6, '310115', '前滩大道 199 号', 31.1552, 121.4801, 80],
  ['五角场飞扬羽毛球馆', 2, '310110', '国和路 346 号', 31.3052, 121.5211, 75],
  ['天河南风网球中心', 1, '440106', '体育西路 57 号', 23.1362, 113.3211, 120],
  ['琶洲江畔足球公园', 4, '440105', '阅江中路 688 号', 23.1051, 113.3612, 320],
  ['深圳湾匹克球俱乐部', 24, '440305', '科苑南路 2888 号', 22.5172, 113.9431, 100],
  ['福田骏羽羽毛球馆', 2, '440304', '福强路 3030 号', 22.5212, 114.0431, 85],
  ['西溪林间网球场', 1, '330106', '文二西路 683 号', 30.2792, 120.0811, 130],
  ['锦城火焰篮球馆', 3, '510107', '科华中路 9 号', 30.6182, 104.0771, 90],
];

/**
 * Sports that count as indoor whatever the venue is called.
 */
const INDOOR_SPORTS = [2, 5, 6, 7];
/**
 * For these the posted court count is 0, though the area is still reckoned from the computed
 * count.
 */
const SPORTS_WITHOUT_COURTS = [6, 7];
const AMENITIES = ['免费停车', '淋浴', '器材租借', '地铁直达', '储物柜'];

/** Venues that the directory knows of, but that sell nothing online. */
export function seedListedVenues(): void {
  LISTINGS.forEach(([name, sportId, districtCode, street, lat, lon, price], index) => {
    const district = districts.find(({ code }) => code === districtCode);
    // A mistyped code stops the seeding here instead of leaving a venue without a city.
    if (!district) throw new Error(`No district ${districtCode}`);
    const id = FIRST_LISTED + index;
    // Either sign is enough. 跃动篮球馆 has sport 3, which is not in the list, but its name ends in 馆;
    // 燃点健身（国贸店） does not end so, but its sport 7 is in the list.
    const indoor = INDOOR_SPORTS.includes(sportId) || name.endsWith('馆');
    // Numbers the venues of one sport, so that they do not all ask for the same pictures: 奥森北园网球场
    // passes 1, and 万柳草地网球会, the next of sport 1, passes 2.
    const sameSportBefore = LISTINGS.slice(0, index).filter(([, other]) => other === sportId).length;
    const gallery = venuePictures(sportId, indoor, sameSportBefore + 1);
    // Neighbouring rows get opposite halves: an even index takes the first, third and fifth
    // amenity, an odd one the second and fourth.
    const tags = AMENITIES.filter((_, position) => (index + position) % 2 === 0);
    // Runs from 3 to 8 and then starts over: index 7 gives 3 + 1 = 4 courts and, below, 4 × 450 =
    // 1800 square metres.
    const courtCount = 3 + (index % 6);

    // `businessId` 0 stands for no business; the review seed also goes by it to give such venues
    // fewer reviews. A venue that posts no price gets no phone number either.
    stores.add({
      id,
      businessId: 0,
      regionId: null,
      name,
      sportIds: [sportId],
      closed: false,
      city: district.city.name,
      cityCode: district.city.code,
      district: district.name,
      districtCode,
      address: district.name + street,
      tel: price > 0 ? `400-820-${7000 + id}` : '',
      lat,
      lon,
      cover: gallery[0] ?? '',
    });
    // Rates are kept in hundredths of a yuan, the highest being half as much again as the lowest:
    // 100 yuan becomes 10,000 to 15,000. A price of 0 leaves both at 0.
    profiles.add({
      id,
      description: `位于${district.name}${street}的${SPORT_NAMES[sportId]}场馆，全年对外开放，${tags.join('、')}。暂未开通在线预订，请到店或电话咨询。`,
      tags,
      facilities: [],
      gallery,
      areaSqm: courtCount * 450,
      indoor,
      verified: false,
      postedRates: {
        courtCount: SPORTS_WITHOUT_COURTS.includes(sportId) ? 0 : courtCount,
        minPrice: price * 100,
        maxPrice: price * 150,
      },
    });
  });
}
