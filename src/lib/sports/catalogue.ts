import type { IconName } from '@/lib/theme/icons';

export interface Sport {
  /** The backend's `sport_type_id`. Never 0, which means every sport in filters. */
  id: number;
  name: string;
  icon: IconName;
}

/** In the order in which they are offered; the first is a form's default. */
export const SPORTS: readonly [Sport, ...Sport[]] = [
  { id: 1, name: '网球', icon: 'tennisball-outline' },
  { id: 2, name: '羽毛球', icon: 'tennisball-outline' },
  { id: 3, name: '篮球', icon: 'basketball-outline' },
  { id: 4, name: '足球', icon: 'football-outline' },
  { id: 5, name: '乒乓球', icon: 'tennisball-outline' },
  { id: 6, name: '游泳', icon: 'water-outline' },
  { id: 7, name: '健身', icon: 'barbell-outline' },
  { id: 12, name: '台球', icon: 'ellipse-outline' },
  { id: 11, name: '高尔夫', icon: 'golf-outline' },
  { id: 24, name: '匹克球', icon: 'tennisball-outline' },
  { id: 23, name: '普拉提', icon: 'body-outline' },
  { id: 22, name: '瑜伽', icon: 'body-outline' },
  { id: 26, name: '舞蹈', icon: 'musical-notes-outline' },
  { id: 25, name: '轮滑', icon: 'walk-outline' },
  { id: 8, name: '壁球', icon: 'tennisball-outline' },
  { id: 9, name: '排球', icon: 'football-outline' },
  { id: 27, name: '潜水', icon: 'water-outline' },
  { id: 28, name: '击剑', icon: 'flash-outline' },
  { id: 29, name: '钓鱼', icon: 'fish-outline' },
  { id: 30, name: '围棋', icon: 'grid-outline' },
  { id: 31, name: '骑行', icon: 'bicycle-outline' },
];

export const sportName = (id?: number | null) => SPORTS.find((sport) => sport.id === id)?.name ?? '';
