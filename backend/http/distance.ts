import { toHundredths } from '../core/sums.ts';
import type { Input } from './Input.ts';

export interface Position {
  lat: number;
  lon: number;
}

const KM_PER_DEGREE = 111.2;

/** Flat, which is close enough within a country. */
export const kmBetween = (from: Position, to: Position) =>
  KM_PER_DEGREE * Math.hypot(to.lat - from.lat, (to.lon - from.lon) * Math.cos((from.lat * Math.PI) / 180));

/** Kilometres, to ten metres, from the request's `lat` and `lon` after `prefix`; 0 when it tells no position. */
export function distanceKm(input: Input, to: Position, prefix = ''): number {
  const from = { lat: input.number(`${prefix}lat`), lon: input.number(`${prefix}lon`) };
  return from.lat && from.lon ? toHundredths(kmBetween(from, to)) : 0;
}

const CITY_REACH_KM = 100;

/** Whether the search's `city_code` names this city, or the province that it lies in. Without one, every city will do. */
export const isCitySearched = (input: Input, cityCode: string) =>
  cityCode.startsWith(input.text('city_code').replace(/(00)+$/, ''));

/** Whether a place lies in the city that a search names, by its `city_code` or by a position in it. */
export const isInSearchedCity = (input: Input, place: Position & { cityCode: string }) =>
  input.has('city_code') ? isCitySearched(input, place.cityCode) : distanceKm(input, place) <= CITY_REACH_KM;

const mean = (values: number[]) => values.reduce((sum, value) => sum + value, 0) / values.length;

export const centreOf = (places: readonly Position[]): Position => ({
  lat: mean(places.map(({ lat }) => lat)),
  lon: mean(places.map(({ lon }) => lon)),
});
