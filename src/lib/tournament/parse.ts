import { list, num, record, records, text, type Raw } from '@/lib/read/fields';

import type { EntrySnapshot, TournamentEntry, TournamentListItem } from './types';

// The tournament routes may send a flag where a number or a text belongs.
const asNumber = (value: unknown) => (value === true ? 1 : num(value));
const asText = (value: unknown) => (typeof value === 'boolean' ? String(value) : text(value));
const asTexts = (value: unknown) => list(value).map(asText);

export const parseCard = (raw: Raw): TournamentListItem => ({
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
  distanceKm: asNumber(raw.distance_km),
  startDate: asText(raw.start_date),
  endDate: asText(raw.end_date),
  matchDates: asTexts(raw.match_dates),
  entryCount: asNumber(raw.entry_count),
  viewCount: asNumber(raw.view_count),
  tags: asTexts(raw.tags),
  isBrand: Boolean(raw.is_brand),
  followed: Boolean(raw.followed),
  pinned: Boolean(raw.pinned),
});

export function parseEntrySnapshot(value: unknown): EntrySnapshot | null {
  const snapshot = record(value);
  const fields = records(snapshot.fields)
    .map((raw) => ({
      key: asText(raw.key),
      label: asText(raw.label),
      value: asText(raw.value),
      current: asText(raw.current),
      changed: Boolean(raw.changed),
    }))
    .filter(({ key, label }) => key && label);
  return fields.length > 0 ? { takenAt: asText(snapshot.taken_at), fields } : null;
}

export const parseChangedFields = (value: unknown) => asTexts(value).filter(Boolean);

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
