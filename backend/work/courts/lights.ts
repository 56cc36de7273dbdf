// The courts' lights, and the devices that switch them.
import { isoText, MINUTE, now, unixSeconds } from '../../core/clock.ts';
import { at } from '../../core/queue.ts';
import { refuse } from '../../core/refusal.ts';
import { storeIdsOf } from '../../core/staff.ts';
import { Table } from '../../core/table.ts';
import { requireRight } from '../../http/rights.ts';
import type { Call, Levers, Routes } from '../../http/subject.ts';
import { LIGHT } from './cast.ts';

/**
 * Both the type of `Light.device` and the lever's check come from this list, so a name added here
 * is accepted by both.
 */
const DEVICES = ['prompt', 'slow', 'offline'] as const;

const SLOW_RECEIPT = 5000;
/**
 * In minutes, so a countdown may last one day at most.
 */
const LONGEST_DELAY = 24 * 60;

interface Light {
  id: number;
  name: string;
  storeId: number;
  courtId: number | null;
  /** A slow one acknowledges some seconds after the request has been answered. */
  device: (typeof DEVICES)[number];
  isOn: boolean;
  /**
   * When the running countdown ends, or null without one. It also tells a queued switch-off
   * whether it is still the current one.
   */
  offAt: number | null;
  switchedAt: number;
}

export const lights = new Table<Light>('灯控设备不存在');

/**
 * Overwrites `offAt` on each switch, which is what retires an earlier countdown.
 */
export function switchLight(light: Light, isOn: boolean, minutes = 0): void {
  const offAt = minutes > 0 ? now() + minutes * MINUTE : null;
  lights.update(light, { isOn, offAt, switchedAt: now() });
  // Queued jobs are not removed; they compare times instead. Opened at 12:00 for 10 minutes and
  // again at 12:05 for 30, the light has `offAt` 12:35, so the job of 12:10 finds another time and
  // does nothing.
  if (offAt) at(offAt, () => light.offAt === offAt && switchLight(light, false));
}

function command(call: Call, isOn: boolean) {
  const { staff } = requireRight(call, 'iot_lights.iot_light_control', 'iot:light:control');
  const light = lights.need(call.int('id'), ({ storeId }) => storeIdsOf(staff).includes(storeId));
  // A delay only means something when switching on; closing ignores it.
  const minutes = isOn ? call.int('delay') : 0;
  if (minutes < 0 || minutes > LONGEST_DELAY) refuse('倒计时时长不正确');
  if (light.device === 'offline') refuse('灯控设备不在线，请检查设备电源和网络');
  // The light keeps its old state until the receipt, and a countdown starts from then, not from
  // the request.
  if (light.device === 'slow') at(now() + SLOW_RECEIPT, () => switchLight(light, isOn, minutes));
  else switchLight(light, isOn, minutes);
  // False for a slow device, whose light has not been switched yet when the answer goes out.
  return { confirmed: light.device === 'prompt' };
}

const lightToWire = ({ id, name, storeId, courtId, isOn, offAt, switchedAt }: Light) => ({
  id,
  name,
  deviceSn: `LC2409${String(id * 37).padStart(6, '0')}`,
  stadiumId: storeId,
  spaceId: courtId,
  sort: id,
  switchStatus: isOn ? 1 : 0,
  stopTime: unixSeconds(offAt ?? 0),
  updatedAt: isoText(switchedAt),
});

export const lightRoutes: Routes = {
  'GET /api/iot/lights'(call) {
    const { storeIds } = requireRight(call, 'iot_lights.view', 'iot:device:view', 'iot:light:view');
    return lights.where(({ storeId }) => storeIds.includes(storeId)).map(lightToWire);
  },
  'POST /api/iot/lights/:id/open': (call) => command(call, true),
  'POST /api/iot/lights/:id/close': (call) => command(call, false),
};

export const lightLevers: Levers = {
  'light-device-turns': {
    about: `A light's device turns ${DEVICES.join(', ')}.`,
    example: { lightId: LIGHT.off, device: 'offline' },
    // Changes only the device. A switch that is already queued still happens, since `switchLight`
    // does not look at the device.
    pull(input) {
      const device = DEVICES.find((name) => name === input.text('device')) ?? refuse('设备状态不正确');
      lights.update(lights.need(input.int('lightId')), { device });
    },
  },
};
