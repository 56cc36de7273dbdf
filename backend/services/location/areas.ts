import { readFileSync } from 'node:fs';

export interface Area {
  code: string;
  name: string;
  pinyin: string[];
  children: Area[];
}

export interface District extends Area {
  province: Area;
  /** The province itself where that is one city. */
  city: Area;
  lat: number;
  lon: number;
}

export const provinces: Area[] = [];
export const districts: District[] = [];
export const areasByCode = new Map<string, Area>();

// One area a line, indented under its parent: code and name, then the pinyin or, for a district, the centre.
// All cities are there; districts only for the big ones.
const lines = readFileSync(new URL('areas.txt', import.meta.url), 'utf8')
  .trimEnd()
  .split('\n');

let city: Area | undefined;
for (const line of lines) {
  const [code = '', name = '', ...rest] = line.trim().split(' ');
  const area: Area = { code, name, pinyin: rest[0]?.split('-') ?? [], children: [] };
  const province = provinces.at(-1);
  areasByCode.set(code, area);

  if (line.startsWith('    ') && province && city) {
    const district = { ...area, pinyin: [], province, city, lat: Number(rest[0]), lon: Number(rest[1]) };
    districts.push(district);
    city.children.push(district);
  } else {
    (line.startsWith(' ') ? province?.children : provinces)?.push(area);
    city = area;
  }
}

/** "广西壮族自治区" is "广西". */
export const shortName = ({ name }: Area) =>
  name.replace(/(省|市|特别行政区|(壮族|回族|维吾尔)?自治区)$/, '');
