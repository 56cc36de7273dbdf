import { ifLinked } from './ifLinked';

const service = ifLinked<typeof import('expo-notifications')>(() => require('expo-notifications'));

export async function setIconBadge(count: number): Promise<void> {
  try {
    await service?.setBadgeCountAsync(count);
  } catch {
    // Not every launcher shows badges.
  }
}
