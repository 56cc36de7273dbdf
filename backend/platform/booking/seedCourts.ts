/*
 * Fills the tables of terms and courts for the seeded stores. Each call of openCourts adds one
 * store's terms and then its courts, group by group, and seedCourts afterwards adjusts single
 * courts by their number. The order of the groups decides the numbers, and the seeded orders pick
 * their courts by those numbers, so a new group belongs at the end.
 */
import { STORE } from '../../core/cast.ts';
import { courtIdOf } from './cast.ts';
import { courts, courtsOf, courtTerms, type CourtTerms } from './records.ts';

export const SPORT = {
  tennis: 1,
  badminton: 2,
  basketball: 3,
  football: 4,
  tableTennis: 5,
  fitness: 7,
  pickleball: 24,
};

/** Courts of one sport at one price, in yuan an hour. */
type CourtGroup = [names: string[], sportId: number, price: number, peakPrice: number];

/**
 * numbered(2, '匹克球', '号') gives 匹克球1号 and 匹克球2号.
 */
export const numbered = (count: number, before = '', after = '号场') =>
  Array.from({ length: count }, (_, index) => `${before}${index + 1}${after}`);

/** Gives a store its courts: by the hour from 07:00 to 22:00, unless the terms say otherwise. */
export function openCourts(storeId: number, terms: Partial<CourtTerms>, ...groups: CourtGroup[]): void {
  // The given terms are spread last, so they replace the defaults one by one.
  courtTerms.add({
    id: storeId,
    opensAt: 7 * 60,
    closesAt: 22 * 60,
    cellLength: 60,
    minCells: 1,
    maxCells: 0,
    memberMaxCells: 0,
    cancelHours: 0,
    redeemsOnSite: false,
    notice: '',
    ...terms,
  });
  for (const [names, sportId, price, peakPrice] of groups) {
    for (const name of names) {
      // The store's courts are counted anew for each one, so numbers run on from group to group:
      // the sixth court of store 3 becomes 306. Above 100 courts the ids would run into those of
      // the next store.
      const id = courtIdOf(storeId, courtsOf(storeId).length + 1);
      // Groups give yuan and the table holds cents: 120 becomes 12000.
      courts.add({
        id,
        storeId,
        sportId,
        name,
        online: true,
        price: price * 100,
        peakPrice: peakPrice * 100,
      });
    }
  }
}

const notice = (...lines: string[]) => `<p>${lines.join('<br/>')}</p>`;

// prettier-ignore
export function seedCourts(): void {
  // Numbers 1 to 6 are the tennis courts, 7 is 中心球场, and 8 and 9 are for pickleball.
  openCourts(STORE.chaoyang, { maxCells: 4, cancelHours: 2,
    notice: notice('请穿网球鞋入场，提前 10 分钟到前台签到。', '每片场地限 6 人，球拍可在前台免费借用。', '室外场遇雨雪天气可全额退款。') },
    [numbered(6), SPORT.tennis, 120, 180], [['中心球场'], SPORT.tennis, 200, 280], [numbered(2, '匹克球', '号'), SPORT.pickleball, 60, 90]);

  openCourts(STORE.haidian, { maxCells: 2, memberMaxCells: 4, cancelHours: 4,
    notice: notice('全部为室内恒温硬地场，谢绝外带教练教学。', '地下车库凭订单免费停车 3 小时。') },
    [numbered(5), SPORT.tennis, 160, 240]);
  // openCourts puts every court online, so this one is taken off afterwards. It keeps its number,
  // and members see its cells as held.
  courts.need(courtIdOf(STORE.haidian, 3)).online = false;

  // 06:00 to 24:00 in half hours makes 36 cells a court. Limits count cells, so a minimum of 2 is
  // one hour, and a price of 60 yuan an hour is 30 for each cell.
  openCourts(STORE.wangjing, { opensAt: 6 * 60, closesAt: 24 * 60, cellLength: 30, minCells: 2, maxCells: 8, cancelHours: 2,
    notice: notice('每半小时为一个时段，一小时起订。', '请穿不留痕的室内运动鞋，场内禁止饮食。') },
    [numbered(16), SPORT.badminton, 60, 100], [numbered(4, '乒乓', '号台'), SPORT.tableTennis, 30, 50]);

  openCourts(STORE.xuhui, { opensAt: 8 * 60, maxCells: 3, cancelHours: 24,
    notice: notice('江景室外场，18:00 后价格已含灯光费。', '红土场仅限穿着红土专用鞋入场。') },
    [numbered(4), SPORT.tennis, 150, 220], [['滨江红土场'], SPORT.tennis, 260, 360]);

  openCourts(STORE.closed, {}, [numbered(2, '操房', ''), SPORT.fitness, 80, 120]);

  openCourts(STORE.fengtai, { opensAt: 9 * 60 }, [numbered(8), SPORT.badminton, 45, 80], [numbered(2, 'VIP', ''), SPORT.badminton, 90, 140]);

  openCourts(STORE.tongzhou, { opensAt: 8 * 60, minCells: 2, maxCells: 6, cancelHours: 6, redeemsOnSite: true,
    notice: notice('两小时起订，到场后请在订单中确认兑换。', '足球场禁止穿钢钉鞋入场。') },
    [numbered(3, '半场', ''), SPORT.basketball, 100, 150], [['室内全场'], SPORT.basketball, 300, 420], [['五人制足球场'], SPORT.football, 260, 380]);
  // Number 4 is 室内全场, which lies over the first two half courts; the third stands alone. The link
  // is set in both directions because cellsSharing reads only the court's own list. The two halves
  // are not linked to each other, so they can be let separately at the same time.
  const fullCourt = courts.need(courtIdOf(STORE.tongzhou, 4));
  fullCourt.sharesFloorWith = courtsOf(STORE.tongzhou).slice(0, 2);
  for (const half of fullCourt.sharesFloorWith) half.sharesFloorWith = [fullCourt];
}
