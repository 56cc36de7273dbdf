import type { Samples } from '@/lib/device/pcm';
import { pad2 } from '@/lib/format/time';

export const SHORTEST_RECORDING_MS = 600;
export const LONGEST_RECORDING_MS = 60_000;
export const WAVEFORM_BARS = 28;

/** What a release of the finger would do. */
export type ReleaseMode = 'send' | 'cancel' | 'convert';

/** The send zone, in the window's coordinates. Only its top reaches into the window. */
export interface SendDisc {
  cx: number;
  cy: number;
  radius: number;
}

const DISC_ABOVE_BUTTON = 22;
const SEND_REACH = 8;
const SWITCH_MARGIN = 18;

export function sendDisc(windowWidth: number, buttonTop: number): SendDisc {
  const radius = Math.round(1.1 * windowWidth);
  return { cx: windowWidth / 2, cy: buttonTop - DISC_ABOVE_BUTTON + radius, radius };
}

/** The mode for a finger at (x, y). Between cancel and convert it switches only past a margin, so it does not flicker. */
export function releaseModeAt(
  x: number,
  y: number,
  { cx, cy, radius }: SendDisc,
  from: ReleaseMode,
): ReleaseMode {
  // In a side pane the button is beyond the disc's edge, so a finger that has not moved above the button still sends.
  const hasRisen = y < cy - radius + DISC_ABOVE_BUTTON;
  if (y <= 0 || !hasRisen || Math.hypot(x - cx, y - cy) < radius + SEND_REACH) return 'send';
  if (from === 'convert') return x < cx - SWITCH_MARGIN ? 'cancel' : 'convert';
  return x > cx + (from === 'cancel' ? SWITCH_MARGIN : 0) ? 'convert' : 'cancel';
}

/** The loudness that the waveform shows, from 0 to 1. The second root lifts quiet speech. */
export function rmsLevel(chunk: Samples): number {
  if (chunk.length === 0) return 0;
  const fullScale = chunk instanceof Int16Array ? 32768 : 1;
  let squares = 0;
  for (const sample of chunk) squares += (sample / fullScale) ** 2;
  return Math.min(1, 1.6 * Math.sqrt(Math.sqrt(squares / chunk.length)));
}

export function recordingClock(seconds: number): { text: string; warns: boolean } {
  const left = Math.max(0, LONGEST_RECORDING_MS / 1000 - seconds);
  if (left <= 10) return { text: `还可以说 ${left} 秒`, warns: true };
  return { text: `${Math.floor(seconds / 60)}:${pad2(seconds % 60)}`, warns: false };
}

export function releaseCaption(mode: ReleaseMode, textOnly: boolean): string {
  if (mode === 'cancel') return '松开 取消';
  if (mode === 'convert') return '松开 转文字发送';
  return textOnly ? '松开 发送文字' : '松开 发送';
}
