// The courts' lights. `now` is in whole Unix seconds.
import { pad2 } from '@/lib/format/time';
import { serverNow } from '@/lib/http/serverClock';
import { canWorkAction, type MaybeAccess } from '@/lib/work/core/permissions';
import { readMoment } from '@/lib/work/kit/dates';

import type { SpaceLight } from './types';

export const LIGHT_DELAY_MINUTES = [10, 30, 60, 90, 120, 180] as const;
export const LIGHT_ROW_H = 34;

type MaybeLight = SpaceLight | null | undefined;

/**
 * Floored because stopTime is compared in whole seconds.
 */
export const currentSecond = () => Math.floor(serverNow() / 1000);

export const lightRights = (access: MaybeAccess) => ({
  canView: canWorkAction(access, 'iot_lights.view', ['iot:device:view', 'iot:light:view']),
  canControl: canWorkAction(access, 'iot_lights.iot_light_control', ['iot:light:control']),
});

/**
 * Hours are not wrapped at a day: 3665 gives 01:01:05 and 360000 gives 100:00:00. A negative or
 * non-finite number gives an empty text.
 */
export function formatSeconds(seconds: number): string {
  if (!Number.isFinite(seconds) || seconds < 0) return '';
  return [seconds / 3600, (seconds % 3600) / 60, seconds % 60]
    .map((part) => pad2(Math.floor(part)))
    .join(':');
}

/** As the record has it, which may not know yet that the countdown has ended. */
export const isSwitchedOn = (light: SpaceLight) => light.switchStatus === 1;

/**
 * Looks at the record alone, so it stays true after the stop time until the record changes.
 */
const countsDown = (light: SpaceLight) => isSwitchedOn(light) && light.stopTime !== 0;

/**
 * A stopTime of 0 means no countdown, so the light is on until switched off. Otherwise the stop
 * second is included.
 */
export const lightIsOn = (light: MaybeLight, now: number) =>
  !!light && isSwitchedOn(light) && (light.stopTime === 0 || now <= light.stopTime);

export const lightCountdown = (light: MaybeLight, now: number) =>
  light?.stopTime && lightIsOn(light, now) ? formatSeconds(light.stopTime - now) : '';

/**
 * Counts from the record's last update, and only for a light without a stop time. An update later
 * than `now` gives a negative number and so an empty text.
 */
export function lightElapsed(light: MaybeLight, now: number): string {
  const since = light && !light.stopTime && lightIsOn(light, now) ? readMoment(light.updatedAt) : null;
  return since ? formatSeconds(now - Math.floor(since.getTime() / 1000)) : '';
}

/**
 * The two cannot both have text, since one needs a stopTime and the other needs none. In the last
 * second the countdown is 00:00:00, which is not empty and is kept.
 */
export const lightTimeText = (light: MaybeLight, now: number) =>
  lightCountdown(light, now) || lightElapsed(light, now);

/**
 * Sorts a copy, because sort would reorder the caller's list. Equal sort values fall back to the
 * id, which keeps the order stable between loads.
 */
const inOrder = (lights: readonly SpaceLight[]) => [...lights].sort((a, b) => a.sort - b.sort || a.id - b.id);

/** Each court's first light. */
export function lightsBySpace(lights: readonly SpaceLight[]): Map<number, SpaceLight> {
  const bySpace = new Map<number, SpaceLight>();
  for (const light of inOrder(lights)) {
    if (light.spaceId !== null && !bySpace.has(light.spaceId)) bySpace.set(light.spaceId, light);
  }
  return bySpace;
}

/**
 * Null or an empty list of stores means no store filter; with one set, a light without a store is
 * left out. A status other than '1' or '2' shows both on and off.
 */
export function visibleLights(
  lights: readonly SpaceLight[],
  status: string,
  now: number,
  storeIds: number | readonly number[] | null,
) {
  const stores = [storeIds ?? []].flat();
  const wanted = { '1': true, '2': false }[status];
  return inOrder(lights).filter(
    (light) =>
      (stores.length === 0 || (light.stadiumId !== null && stores.includes(light.stadiumId))) &&
      (wanted === undefined || lightIsOn(light, now) === wanted),
  );
}

export const lightRowView = (light: SpaceLight, now: number) => ({
  on: lightIsOn(light, now),
  countdown: lightCountdown(light, now),
  sn: `设备SN:${light.deviceSn}`,
});

export const lightsTicking = (lights: readonly SpaceLight[]) => lights.some(countsDown);

/**
 * The window includes `from` and excludes `to`, so adjoining windows report a stop once: a stop at
 * 100 is found in 100 to 101, not in 99 to 100.
 */
export const lightsJustExpired = (lights: readonly SpaceLight[], from: number, to: number) =>
  lights.some((light) => countsDown(light) && from <= light.stopTime && light.stopTime < to);

export const lightSwitchIntent = (next: boolean) => (next ? 'pick-delay' : 'close');
