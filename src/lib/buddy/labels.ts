/*
 * Turns raw profile texts and nearby stadiums into the words shown to members, with an empty
 * string for texts that tell nothing.
 */
import { distanceText } from '@/lib/format/display';
import { joined } from '@/lib/format/text';
import type { BuddyHotspot } from '@/lib/rank/types';

/** Placeholder texts that other apps put into an empty bio, and that members have copied. */
const PLACEHOLDER_BIOS = ['请输入个性签名', '这个人很懒', '什么都没留下', '暂无简介', '个性签名'];

/**
 * One placeholder anywhere in the bio hides all of it.
 */
export const shownBio = (bio: string) =>
  PLACEHOLDER_BIOS.some((words) => bio.includes(words)) ? '' : bio.trim();

/**
 * The pattern is anchored, so a longer text that merely contains such a word stays.
 */
export const shownRegion = (ipLocation: string) => ipLocation.trim().replace(/^(未知|保密)$/, '');

/**
 * Names the first entry as the busiest, so the caller's order matters.
 */
export function hotspotsLine(hotspots: readonly BuddyHotspot[], located: boolean): string {
  const [busiest] = hotspots;
  if (!busiest) return located ? '看看附近哪些球场有人在打' : '开启定位后看附近哪些球场有人在打';
  const distances = hotspots.map(({ distanceKm }) => distanceKm).filter((km) => km > 0);
  return joined([
    `${busiest.name} 等 ${hotspots.length} 个球场`,
    distances.length > 0 && `最近 ${distanceText(Math.min(...distances))}`,
  ]);
}
