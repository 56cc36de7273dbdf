// Opening a play and changing it, from what the form sends.

import { isDay, momentOf, now } from '../../core/clock.ts';
import { logOperation } from '../../core/log.ts';
import { MOST_CENTS } from '../../core/money.ts';
import { venuePicture } from '../../core/pictures.ts';
import { refuse } from '../../core/refusal.ts';
import type { Store } from '../../core/stores.ts';
import type { Input } from '../../http/Input.ts';
import { requireStore, type Acting } from '../../http/rights.ts';
import { courts, courtTerms } from '../../platform/booking/records.ts';
import { playTypes } from '../../platform/groupplay/playTypes.ts';
import { countMomentOf, placePlay, planCount } from '../../platform/groupplay/running.ts';
import { storePlays, type StorePlay } from '../../platform/groupplay/storePlays.ts';
import { checkCourtsFree } from '../../platform/signup/courtClash.ts';
import { enrolledIn, takesSignups } from '../../platform/signup/places.ts';
import { LOCK_MODES } from './wire.ts';

const DAY_MINUTES = 24 * 60;

/**
 * A missing value becomes NaN and is refused like a fraction or one below `least`. The upper bound
 * for money also caps counts and minutes.
 */
function wholeNumber(body: Input, name: string, least: number, fault: string): number {
  const value = body.number(name, NaN);
  return Number.isInteger(value) && value >= least && value <= MOST_CENTS ? value : refuse(fault);
}

/**
 * A minimum of 0 is allowed and means that the play needs nobody to form; a minimum equal to the
 * places is allowed too.
 */
function readPlaces(body: Input) {
  const places = wholeNumber(body, 'totalCount', 1, '名额限制不正确');
  const minPlaces = wholeNumber(body, 'minUseCount', 0, '成团人数不正确');
  if (minPlaces > places) refuse('成团人数不能大于名额限制');
  return {
    places,
    minPlaces,
    confirmMinutes: wholeNumber(body, 'confirmTime', 0, '确认时间不正确'),
    price: wholeNumber(body, 'price', 0, '销售价格不正确'),
    listPrice: wholeNumber(body, 'guidePrice', 0, '指导价格不正确'),
    takesWaitlist: body.flag('isAlternate'),
  };
}

/**
 * Times are minutes of the day: 19:00 is 1140. The end must be at least one minute after the start
 * and may be 1440, which is midnight, so a play cannot run into the next day.
 */
function readWhenAndWhere(body: Input, store: Store) {
  const day = isDay(body.text('date')) ? body.text('date') : refuse('请选择开设日期');
  const startMin = wholeNumber(body, 'startMin', 0, '请输入开设时间');
  const endMin = wholeNumber(body, 'endMin', startMin + 1, '结束时间必须晚于开始时间');
  if (endMin > DAY_MINUTES) refuse('结束时间不能晚于 24:00');

  // The set drops a court that was sent twice. A court of another store is refused as if it did
  // not exist.
  const ids = new Set(body.records('spaceInfo').map((court) => court.int('id')));
  const courtIds = [...ids].map((id) => courts.need(id, ({ storeId }) => storeId === store.id).id);
  const holdsCourts = LOCK_MODES[body.int('spaceLockMode', 2)] ?? refuse('锁场方式不正确');
  // Only a play that may hold courts needs a court and must fit the opening hours. One that never
  // does can be held anywhere, at any time of its day.
  if (holdsCourts !== 'never') {
    if (courtIds.length === 0) refuse('锁场需要先选择开设场地');
    const { opensAt, closesAt } = courtTerms.need(store.id);
    if (startMin < opensAt || endMin > closesAt) refuse('开设时间不在营业时间内，不能锁场');
  }
  // A typed place counts only while no court is chosen; otherwise it is stored empty.
  return {
    startsAt: momentOf(day, startMin),
    endsAt: momentOf(day, endMin),
    courtIds,
    typedPlace: courtIds.length > 0 ? '' : body.text('spaceName').trim(),
    holdsCourts,
  };
}

/** A play keeps its type even when that has been retired since. */
function readPlay(body: Input, store: Store, before?: StorePlay) {
  if (store.closed) refuse('该门店已暂停营业');
  // A type without a store of its own serves every store of the business.
  const type = playTypes.need(
    body.int('playTypeId'),
    ({ id, businessId, storeId, enabled }) =>
      businessId === store.businessId &&
      (storeId ?? store.id) === store.id &&
      (enabled || id === before?.typeId),
  );
  const name = body.text('name').trim();
  if (name.length < 2) refuse('约球名称至少两个字');
  const terms = { name, ...readPlaces(body), ...readWhenAndWhere(body, store) };
  if (terms.startsAt <= now()) refuse('开设时间已过，请重新选择');

  // After the confirm time, a play that needs a minimum would be called off the moment it is saved.
  const isCounted = countMomentOf(terms) <= now();
  // A play without a minimum passes here and is saved as confirmed at once.
  if (isCounted && terms.minPlaces > 0) refuse('确认时间已过，请缩短确认时间或推迟开设时间');
  // On an edit the id names the play itself, so that its own hold on the courts does not count as
  // a clash when it moves to an overlapping time.
  const where = { id: before?.id, kind: 'group_play', storeId: store.id } as const;
  if (terms.holdsCourts !== 'never') checkCourtsFree({ ...where, ...terms });

  // The first court decides the sport, and the type does when there is no court.
  const sportId = courts.get(terms.courtIds[0] ?? 0)?.sportId ?? type.sportId;
  // While type and sport stay the same, the play keeps its cover, description and tags, even if
  // the type has been reworded since. Otherwise they are taken afresh from the type.
  const looks =
    before?.typeId === type.id && before.sportId === sportId
      ? before
      : { ...type, cover: venuePicture(sportId, type.id) };
  const { cover, description, tags } = looks;
  const state = isCounted ? 'confirmed' : 'open';
  return { ...terms, state, typeId: type.id, sportId, cover, description, tags } as const;
}

export function createPlay(acting: Acting, body: Input): StorePlay {
  const store = requireStore(acting, body.int('stadiumId'));
  return placePlay({
    ...readPlay(body, store),
    kind: 'group_play',
    storeId: store.id,
    unitsPerSeat: 1,
    hidden: false,
    createdBy: acting.staff.id,
  });
}

/**
 * A play can be changed only before it takes place and while nobody is enrolled, since those who
 * enrolled did so on its terms. The store is fixed for good; leaving it out of the body means the
 * present one.
 */
export function updatePlay(acting: Acting, play: StorePlay, body: Input): void {
  if (!takesSignups(play)) refuse('约球已开始、结束或取消，不能修改');
  if (enrolledIn(play).length > 0) refuse('已有人报名，不能再修改场地和规则');
  if (body.int('stadiumId', play.storeId) !== play.storeId) refuse('门店创建后不能修改');
  // The whole form is read and checked before anything is written, so a refusal leaves the play as
  // it was. The count is planned after the update because it depends on the new start and confirm
  // time.
  storePlays.update(play, readPlay(body, requireStore(acting, play.storeId), play));
  planCount(play);
  logOperation('play', play.id, 'play.update', { staffId: acting.staff.id });
}
