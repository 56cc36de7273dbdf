import type { RegionCity } from './types';

export const CITIES = [
  { name: '北京市', code: '110000' },
  { name: '上海市', code: '310000' },
  { name: '广州市', code: '440100' },
  { name: '深圳市', code: '440300' },
  { name: '杭州市', code: '330100' },
  { name: '成都市', code: '510100' },
  { name: '重庆市', code: '500000' },
  { name: '武汉市', code: '420100' },
  { name: '南京市', code: '320100' },
  { name: '苏州市', code: '320500' },
  { name: '西安市', code: '610100' },
  { name: '天津市', code: '120000' },
  { name: '长沙市', code: '430100' },
  { name: '郑州市', code: '410100' },
  { name: '青岛市', code: '370200' },
  { name: '宁波市', code: '330200' },
  { name: '东莞市', code: '441900' },
  { name: '佛山市', code: '440600' },
  { name: '合肥市', code: '340100' },
  { name: '厦门市', code: '350200' },
] as const satisfies readonly RegionCity[];

const MUNICIPALITY_PREFIXES = ['11', '12', '31', '50'];

/** "北京市" is "北京". */
export const shortCityName = (name: string) => name.replace(/市$/, '');

/** The popular city that a free text means. */
export function matchCityCode(name?: string | null): RegionCity | null {
  const wanted = name?.trim();
  if (!wanted) return null;
  const matches = (core: string) => wanted.includes(core) || core.includes(shortCityName(wanted));
  return CITIES.find((city) => matches(shortCityName(city.name))) ?? null;
}

/** The digits that all codes within one city share: the four municipalities are provinces by their codes. */
export function cityPrefix(code: string): string {
  return code.slice(0, MUNICIPALITY_PREFIXES.includes(code.slice(0, 2)) ? 2 : 4);
}

export const districtToCityCode = (adcode: string) =>
  adcode.length < 4 ? '' : cityPrefix(adcode).padEnd(6, '0');

/** The city's code by an administrative code within it, else by its name; empty when neither tells. */
export const cityCodeOf = (adcode: string, cityName: string) =>
  districtToCityCode(adcode) || (matchCityCode(cityName)?.code ?? '');
