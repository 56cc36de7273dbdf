/*
 * Supplies the places that the map service can find, and spots place names in free text.
 * Landmarks, stores and district centres are brought into one row form and then joined to their
 * districts by code. The list is built anew on each call, so it follows the stores as they are.
 * Name spotting works on landmarks and districts only and does not look at stores.
 */
import { stores } from '../../core/stores.ts';
import { districts, shortName, type District } from './areas.ts';

/**
 * Latitude and longitude are in degrees. The street leaves out city and district, and is empty for
 * a district's centre.
 */
export interface Place {
  title: string;
  district: District;
  street: string;
  lat: number;
  lon: number;
}

/**
 * The order of the columns counts: allPlaces takes rows apart by position, and latitude comes
 * before longitude.
 */
type Row = [title: string, districtCode: string, street: string, lat: number, lon: number];

/**
 * A code must also occur among the loaded districts, or allPlaces leaves the landmark out without
 * a word.
 */
const LANDMARKS: Row[] = [
  ['国家网球中心', '110105', '林萃桥2号', 40.021, 116.379],
  ['国家体育场（鸟巢）', '110105', '国家体育场南路1号', 39.993, 116.396],
  ['奥林匹克森林公园', '110105', '科荟路33号', 40.017, 116.392],
  ['朝阳公园', '110105', '朝阳公园南路1号', 39.944, 116.482],
  ['工人体育场', '110105', '工人体育场北路', 39.93, 116.447],
  ['三里屯太古里', '110105', '三里屯路19号', 39.935, 116.455],
  ['国贸商城', '110105', '建国门外大街1号', 39.91, 116.459],
  ['望京体育公园', '110105', '湖光中街', 39.997, 116.466],
  ['亚运村', '110105', '安慧里', 39.993, 116.406],
  ['大望路', '110105', '建国路', 39.908, 116.477],
  ['中关村', '110108', '中关村大街', 39.984, 116.316],
  ['五道口', '110108', '成府路', 39.992, 116.338],
  ['西二旗', '110108', '西二旗北路', 40.053, 116.306],
  ['中关村软件园', '110108', '东北旺西路8号', 40.049, 116.288],
  ['清华大学', '110108', '双清路30号', 40.003, 116.327],
  ['北京大学', '110108', '颐和园路5号', 39.993, 116.311],
  ['五棵松体育馆', '110108', '复兴路69号', 39.911, 116.281],
  ['首都体育馆', '110108', '中关村南大街56号', 39.94, 116.328],
  ['王府井', '110101', '王府井大街', 39.914, 116.411],
  ['天坛公园', '110101', '天坛东里甲1号', 39.882, 116.411],
  ['月坛体育场', '110102', '月坛南街甲1号', 39.915, 116.354],
  ['北京南站', '110106', '永外大街12号', 39.865, 116.379],
  ['丰台体育中心', '110106', '西四环南路55号', 39.868, 116.278],
  ['首钢园', '110107', '石景山路68号', 39.914, 116.163],
  ['大运河森林公园', '110112', '宋梁路', 39.877, 116.744],
  ['回龙观体育公园', '110114', '回龙观西大街', 40.08, 116.33],
  ['上海体育场', '310104', '天钥桥路666号', 31.183, 121.442],
  ['徐汇滨江绿地', '310104', '龙腾大道', 31.179, 121.465],
  ['人民广场', '310101', '人民大道120号', 31.23, 121.474],
  ['静安寺', '310106', '南京西路1686号', 31.224, 121.445],
  ['陆家嘴', '310115', '世纪大道', 31.238, 121.502],
  ['东方体育中心', '310115', '泳耀路300号', 31.157, 121.478],
  ['旗忠网球中心', '310112', '元江路5500号', 31.04, 121.358],
  ['天河体育中心', '440106', '天河路299号', 23.138, 113.325],
  ['广州塔', '440105', '阅江西路222号', 23.106, 113.325],
  ['二沙岛体育公园', '440104', '晴澜路', 23.111, 113.306],
  ['深圳湾体育中心', '440305', '滨海大道3001号', 22.519, 113.951],
  ['莲花山公园', '440304', '红荔路6030号', 22.554, 114.059],
  ['黄龙体育中心', '330106', '黄龙路1号', 30.267, 120.133],
  ['西湖风景区', '330106', '龙井路1号', 30.243, 120.141],
  ['杭州奥体中心', '330108', '飞虹路3号', 30.228, 120.228],
  ['四川省体育馆', '510107', '人民南路四段8号', 30.634, 104.069],
  ['春熙路', '510104', '春熙路', 30.656, 104.078],
  ['重庆奥体中心', '500107', '奥体路', 29.524, 106.506],
  ['光谷国际网球中心', '420111', '佛祖岭一路', 30.479, 114.459],
  ['南京奥体中心', '320105', '江东中路222号', 32.009, 118.725],
  ['苏州市体育中心', '320508', '三香路1158号', 31.299, 120.584],
  ['陕西省体育场', '610103', '长安北路14号', 34.235, 108.942],
  ['天津奥林匹克中心', '120104', '宾水西道', 39.075, 117.175],
  ['贺龙体育中心', '430103', '芙蓉中路二段188号', 28.179, 112.982],
  ['河南省体育中心', '410105', '长兴路38号', 34.829, 113.632],
  ['五四广场', '370202', '东海西路', 36.062, 120.385],
  ['宁波市体育中心', '330212', '中兴路360号', 29.868, 121.583],
  ['世纪莲体育中心', '440606', '裕和路', 22.966, 113.116],
  ['合肥体育中心', '340104', '习友路', 31.799, 117.222],
  ['厦门市体育中心', '350203', '体育路2号', 24.489, 118.11],
];

/** Every place on the map: the landmarks, the world's stores, and the centre of each district. */
export function allPlaces(): Place[] {
  // The district's name is cut from the address because whoever writes out a full address puts
  // city and district before the street; it would otherwise appear twice.
  const venues = stores
    .all()
    .map((s): Row => [s.name, s.districtCode, s.address.replace(s.district, ''), s.lat, s.lon]);
  const centres = districts.map((d): Row => [d.name, d.code, '', d.lat, d.lon]);

  // Landmarks come first, then stores, then centres. Callers sort stably, so this order decides
  // between places that rank the same.
  return [...LANDMARKS, ...venues, ...centres].flatMap(([title, code, street, lat, lon]) => {
    const district = districts.find((candidate) => candidate.code === code);
    return district ? { title, district, street, lat, lon } : [];
  });
}

/** How well a place answers to a name: "朝阳" is the district, not the park, and "国贸" the landmark, not a gym near it. */
export const likeness = ({ title }: Place, name: string) =>
  Number(title.startsWith(name)) + Number(title.replace(/新?区$/, '') === name.replace(/新?区$/, ''));

/**
 * Compares short names, so "北京" is recognised although the city's full name is "北京市".
 */
const isCity = (name: string) => districts.some(({ city }) => shortName(city) === name);

/** The longest beginning of the title that the words hold. */
const beginningIn = (words: string, title: string) =>
  Array.from(title, (_, index) => title.slice(0, title.length - index)).find((start) =>
    words.includes(start),
  );

/** The landmark or district that is named, if only as "国贸" or "海淀". A city is none, nor is "市中心". */
export function placeNamedIn(words: string): string | undefined {
  // "国贸附近" holds neither "国贸商城" nor "国贸商", but it does hold "国贸", so that is what this landmark
  // yields. A landmark with no match yields an empty string, which the length filter below
  // removes.
  const landmarks = LANDMARKS.map(([title]) => beginningIn(words, title) ?? '');
  // Districts are sought without their ending: "海淀区" is found as "海淀", and "浦东新区" as "浦东".
  const named = districts
    .map(({ name }) => name.replace(/新?区$/, ''))
    .filter((name) => words.includes(name));
  // Single characters are chance hits, such as the "国" of a landmark. "市中" is what "市中区" leaves
  // and would be found in "市中心". City names go too, since "北京大学" would otherwise answer to "北京".
  // The longest name wins, so "朝阳公园" beats "朝阳"; with equal lengths a landmark comes before a
  // district.
  return [...landmarks, ...named]
    .filter((name) => name.length > 1 && name !== '市中' && !isCity(name))
    .toSorted((a, b) => b.length - a.length)[0];
}
