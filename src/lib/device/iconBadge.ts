import { setBadgeCountAsync } from 'expo-notifications';

export async function setIconBadge(count: number): Promise<void> {
  try {
    await setBadgeCountAsync(count);
  } catch {
    // Not every launcher shows badges.
  }
}
