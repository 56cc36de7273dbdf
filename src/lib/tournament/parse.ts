/*
 * Turns the raw replies of the tournament routes into the typed objects that the rest of the code
 * works with, renaming snake_case keys on the way. The small readers at the top settle what a
 * number, a text or a list of texts is, and the parsers apply them field by field. Larger parsers
 * are made of smaller ones: cards and details share one head, and details, events and calendars
 * map their nested records through parsers of their own. Codes such as a status are passed on
 * unchecked, so whoever reads them has to cope with unknown values.
 */
import { list, num, record, records, text, type Raw } from '@/lib/read/fields';

import type {
  EntryCancelResult,
  EntrySnapshot,
  FollowState,
  PartnerPost,
  PartnerPostAuthor,
  SubVenue,
  TournamentCalendar,
  TournamentCalendarDay,
  TournamentCalendarItem,
  TournamentDetail,
  TournamentEntrant,
  TournamentEntry,
  TournamentEvent,
  TournamentListItem,
  TournamentNotice,
  TournamentStage,
} from './types';

// The tournament routes may send a flag where a number or a text belongs.
export const asNumber = (value: unknown) => (value === true ? 1 : num(value));
/**
 * A flag becomes the word "true" or "false"; other values are left to `text`.
 */
export const asText = (value: unknown) => (typeof value === 'boolean' ? String(value) : text(value));
/**
 * Items are converted one by one, so a flag inside a list is turned into a word as well.
 */
export const asTexts = (value: unknown) => list(value).map(asText);

/**
 * A flag that is missing, null or 0 reads as false, and 1 or true as true. The parsers below read
 * their flags in the same way.
 */
export const parseFollow = (raw: Raw): FollowState => ({
  followed: Boolean(raw.followed),
  pinned: Boolean(raw.pinned),
});

/**
 * The fields that a card and a detail have in common. The distance is left out of the type because
 * it is read for cards alone; parseCard adds it. A field added here reaches both.
 */
const parseHead = (raw: Raw): Omit<TournamentListItem, 'distanceKm'> => ({
  tournamentId: asNumber(raw.tournament_id),
  title: asText(raw.title),
  coverImage: asText(raw.cover_image),
  seriesCode: asText(raw.series_code),
  seriesName: asText(raw.series_name),
  sportTypeId: asNumber(raw.sport_type_id),
  sportName: asText(raw.sport_name),
  status: asNumber(raw.status),
  cityName: asText(raw.city_name),
  address: asText(raw.address),
  startDate: asText(raw.start_date),
  endDate: asText(raw.end_date),
  matchDates: asTexts(raw.match_dates),
  entryCount: asNumber(raw.entry_count),
  viewCount: asNumber(raw.view_count),
  tags: asTexts(raw.tags),
  isBrand: Boolean(raw.is_brand),
  ...parseFollow(raw),
});

/**
 * Completes the head with the distance, which makes it a full list item.
 */
export const parseCard = (raw: Raw): TournamentListItem => ({
  ...parseHead(raw),
  distanceKm: asNumber(raw.distance_km),
});

export const parseStage = (raw: Raw): TournamentStage => ({
  key: asText(raw.key),
  label: asText(raw.label),
});

/**
 * Limits, fees and ids keep the backend's conventions: amounts stay in cents, ratings in
 * hundredths, and 0 stands for none. Category, gender limit and fee mode stay plain numbers, which
 * the label functions translate and for which they have fallbacks.
 */
const parseEvent = (raw: Raw): TournamentEvent => ({
  eventId: asNumber(raw.event_id),
  name: asText(raw.name),
  category: asNumber(raw.category),
  genderLimit: asNumber(raw.gender_limit),
  pairSignup: Boolean(raw.pair_signup),
  isQualify: Boolean(raw.is_qualify),
  isConsolation: Boolean(raw.is_consolation),
  birthFrom: asText(raw.birth_from),
  birthTo: asText(raw.birth_to),
  ratingSystem: asText(raw.rating_system),
  ratingMin: asNumber(raw.rating_min),
  ratingMax: asNumber(raw.rating_max),
  drawSize: asNumber(raw.draw_size),
  signupLimit: asNumber(raw.signup_limit),
  paidLimit: asNumber(raw.paid_limit),
  signupCount: asNumber(raw.signup_count),
  approvedCount: asNumber(raw.approved_count),
  signupFrom: asText(raw.signup_from),
  signupTo: asText(raw.signup_to),
  feeCent: asNumber(raw.fee_cent),
  feeMode: asNumber(raw.fee_mode),
  formatDesc: asText(raw.format_desc),
  stages: records(raw.stages).map(parseStage),
  myEntryStatus: asNumber(raw.my_entry_status),
  myEntryId: asNumber(raw.my_entry_id),
  signupOpen: Boolean(raw.signup_open),
  signupClosed: Boolean(raw.signup_closed),
});

/**
 * Serves both lists of a detail, the notices and the popup notices, so the two have the same
 * shape.
 */
const parseNotice = (raw: Raw): TournamentNotice => ({
  noticeId: asNumber(raw.notice_id),
  title: asText(raw.title),
  content: asText(raw.content),
  linkUrl: asText(raw.link_url),
  publishDate: asText(raw.publish_date),
  popup: Boolean(raw.popup),
});

const parseSubVenue = (raw: Raw): SubVenue => ({
  name: asText(raw.name),
  address: asText(raw.address),
  lat: asNumber(raw.lat),
  lon: asNumber(raw.lon),
});

/**
 * Starts from the shared head and adds what the page and the organiser's form need. The form sends
 * some of these fields back as they came, among them lat, lon, audienceType and signupFrom, so
 * dropping one here would lose it on the next save.
 */
export const parseDetail = (raw: Raw): TournamentDetail => ({
  ...parseHead(raw),
  subtitle: asText(raw.subtitle),
  banners: asTexts(raw.banners),
  signupMode: asNumber(raw.signup_mode),
  audienceType: asNumber(raw.audience_type),
  areaName: asText(raw.area_name),
  lat: asNumber(raw.lat),
  lon: asNumber(raw.lon),
  stadiumId: asNumber(raw.stadium_id),
  subVenues: records(raw.sub_venues).map(parseSubVenue),
  signupFrom: asText(raw.signup_from),
  signupTo: asText(raw.signup_to),
  organizerName: asText(raw.organizer_name),
  coOrganizerName: asText(raw.co_organizer_name),
  contactName: asText(raw.contact_name),
  contactPhone: asText(raw.contact_phone),
  rulesText: asText(raw.rules_text),
  registrationNote: asText(raw.registration_note),
  refundNote: asText(raw.refund_note),
  externalSignupUrl: asText(raw.external_signup_url),
  playerGroupQr: asText(raw.player_group_qr),
  events: records(raw.events).map(parseEvent),
  notices: records(raw.notices).map(parseNotice),
  popupNotices: records(raw.popup_notices).map(parseNotice),
  hasSchedule: Boolean(raw.has_schedule),
  hasDraw: Boolean(raw.has_draw),
  canSignup: Boolean(raw.can_signup),
});

/**
 * Gives null instead of a snapshot without fields. pickActiveEntry and snapshotNotice just test
 * whether a snapshot is there, so an empty one would pass for a version that can be shown.
 */
export function parseEntrySnapshot(value: unknown): EntrySnapshot | null {
  const snapshot = record(value);
  // A field needs both a key and a label to be kept, since the notice lists labels; an empty value
  // or current text is allowed. For example, of three records one of which has no label, two
  // remain.
  const fields = records(snapshot.fields)
    .map((raw) => ({
      key: asText(raw.key),
      label: asText(raw.label),
      value: asText(raw.value),
      current: asText(raw.current),
      changed: Boolean(raw.changed),
    }))
    .filter(({ key, label }) => key && label);
  // The number of fields is checked after the filter, so a snapshot made up of unusable records
  // also counts as none.
  return fields.length > 0 ? { takenAt: asText(snapshot.taken_at), fields } : null;
}

/**
 * Empty texts are dropped because pickActiveEntry goes by the length: a list holding one empty
 * text would otherwise mark the entry as changed.
 */
export const parseChangedFields = (value: unknown) => asTexts(value).filter(Boolean);

/**
 * An orderId of 0 means that there is no order, and awaitsPayment relies on that. The payment
 * method stays free text; the code that reads it compares it with 'arrival' and treats other
 * values as online.
 */
export const parseEntry = (raw: Raw): TournamentEntry => ({
  entryId: asNumber(raw.entry_id),
  tournamentId: asNumber(raw.tournament_id),
  tournamentTitle: asText(raw.tournament_title),
  coverImage: asText(raw.cover_image),
  startDate: asText(raw.start_date),
  address: asText(raw.address),
  eventId: asNumber(raw.event_id),
  eventName: asText(raw.event_name),
  name: asText(raw.name),
  phone: asText(raw.phone),
  birthDate: asText(raw.birth_date),
  gender: asNumber(raw.gender),
  school: asText(raw.school),
  partnerName: asText(raw.partner_name),
  status: asNumber(raw.status),
  feeCent: asNumber(raw.fee_cent),
  paid: Boolean(raw.paid),
  orderId: asNumber(raw.order_id),
  paymentMethod: asText(raw.payment_method),
  remark: asText(raw.remark),
  createdAt: asText(raw.created_at),
  snapshot: parseEntrySnapshot(raw.snapshot),
  changedFields: parseChangedFields(raw.changed_fields),
});

/** The members' route and the staff's spell their keys differently. */
export function parseEntryCancelResult(reply: unknown): EntryCancelResult {
  // `??` moves on to the second spelling only if the first is null or missing, so a refund_pending
  // of false or a refund_amount of 0 is kept as the answer. With `||` such a value would be passed
  // over.
  const raw = record(reply);
  return {
    refundPending: Boolean(raw.refund_pending ?? raw.refundPending),
    refundAmount: asNumber(raw.refund_amount ?? raw.refundAmount),
    alreadyRequested: Boolean(raw.alreadyRequested),
  };
}

/**
 * Yields the six fields of the entry form plus the id and the default mark. entrantToPrefill looks
 * for that mark, and trimmedEntrant leaves both extras behind when an entry is sent.
 */
export const parseEntrant = (raw: Raw): TournamentEntrant => ({
  entrantId: asNumber(raw.entrant_id),
  name: asText(raw.name),
  phone: asText(raw.phone),
  idCardNo: asText(raw.id_card_no),
  birthDate: asText(raw.birth_date),
  gender: asNumber(raw.gender),
  school: asText(raw.school),
  isDefault: Boolean(raw.is_default),
});

/**
 * `member_id` keeps its snake_case key, unlike the fields of the other parsers, because
 * PartnerPostAuthor is declared that way.
 */
const parseAuthor = (raw: Raw): PartnerPostAuthor => ({
  member_id: asNumber(raw.member_id),
  nickname: asText(raw.nickname),
  avatar: asText(raw.avatar),
  gender: asNumber(raw.gender),
});

/**
 * The author is a nested record of unknown shape, so it goes through `record` before parseAuthor
 * reads its fields.
 */
export const parsePartnerPost = (raw: Raw): PartnerPost => ({
  postId: asNumber(raw.post_id),
  title: asText(raw.title),
  content: asText(raw.content),
  coverImage: asText(raw.cover_image),
  contactWx: asText(raw.contact_wx),
  viewCount: asNumber(raw.view_count),
  isMine: Boolean(raw.is_mine),
  createdAt: asText(raw.created_at),
  author: parseAuthor(record(raw.author)),
});

/**
 * Pairs a date with its number of tournaments; the tournaments themselves are not nested here but
 * come in the calendar's `items`.
 */
const parseCalendarDay = (raw: Raw): TournamentCalendarDay => ({
  date: asText(raw.date),
  count: asNumber(raw.count),
});

const parseCalendarItem = (raw: Raw): TournamentCalendarItem => ({
  tournamentId: asNumber(raw.tournament_id),
  title: asText(raw.title),
  cityName: asText(raw.city_name),
  status: asNumber(raw.status),
});

/**
 * `days` and `items` are lists side by side: the first has counts by date, the second the
 * tournaments with title, city and status. The items carry no date of their own.
 */
export const parseCalendar = (raw: Raw): TournamentCalendar => ({
  month: asText(raw.month),
  days: records(raw.days).map(parseCalendarDay),
  date: asText(raw.date),
  items: records(raw.items).map(parseCalendarItem),
});
