// The sports, by the ids that the app knows them by.

export const TENNIS = 1;
export const BADMINTON = 2;
export const BASKETBALL = 3;
export const FOOTBALL = 4;
export const TABLE_TENNIS = 5;
export const SWIMMING = 6;
export const FITNESS = 7;
export const PICKLEBALL = 24;

export const SPORT_NAMES: Record<number, string> = {
  [TENNIS]: '网球',
  [BADMINTON]: '羽毛球',
  [BASKETBALL]: '篮球',
  [FOOTBALL]: '足球',
  [TABLE_TENNIS]: '乒乓球',
  [SWIMMING]: '游泳',
  [FITNESS]: '健身',
  8: '壁球',
  9: '排球',
  [PICKLEBALL]: '匹克球',
};
