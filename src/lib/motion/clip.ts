import { clamp } from '@/lib/format/number';
import { pad2 } from '@/lib/format/time';

/** The stretch of a video that is to be analysed, in milliseconds from its beginning. */
export interface Clip {
  start: number;
  end: number;
}

export interface ClipBounds {
  durationMs: number;
  maxClipMs: number;
}

const MIN_CLIP_MS = 1000;
const TRACK_INSET = 2;

export const cutToLimit = ({ start, end }: Clip, maxClipMs: number): Clip => ({
  start,
  end: Math.min(end, start + maxClipMs),
});

/** The time under a finger on the track; null while there is no track or no video to measure by. */
export function timeAt(x: number, trackWidth: number, durationMs: number): number | null {
  const usable = trackWidth - 2 * TRACK_INSET;
  if (usable <= 0 || durationMs <= 0) return null;
  return clamp(Math.round(((x - TRACK_INSET) / usable) * durationMs), 0, durationMs);
}

/** Moves the nearer handle to `time`. If the clip would get too long, its other end moves along. */
export function moveHandle(clip: Clip, time: number, { durationMs, maxClipMs }: ClipBounds) {
  if (Math.abs(time - clip.start) <= Math.abs(time - clip.end)) {
    const start = Math.max(0, Math.min(time, clip.end - MIN_CLIP_MS));
    return { ...cutToLimit({ start, end: clip.end }, maxClipMs), moved: start };
  }
  const end = Math.min(durationMs, Math.max(time, clip.start + MIN_CLIP_MS));
  return { start: Math.max(clip.start, end - maxClipMs), end, moved: end };
}

export const clipSeconds = ({ start, end }: Clip) => Math.round((end - start) / 1000);

export function clockText(ms: number): string {
  const seconds = Math.max(0, Math.round(ms / 1000));
  return `${pad2(Math.floor(seconds / 60))}:${pad2(seconds % 60)}`;
}

export function lengthText(clip: Clip, maxClipMs: number): string {
  const seconds = clipSeconds(clip);
  const limit = maxClipMs / 1000;
  return `已选 ${seconds} 秒${seconds >= limit ? `（上限 ${limit} 秒）` : ''}`;
}
