import { setVideoCacheSizeAsync } from 'expo-video';

export async function setVideoCacheSize(bytes: number): Promise<void> {
  try {
    await setVideoCacheSizeAsync(bytes);
  } catch {
    // The player refuses while a video is open, and keeps the size it had.
  }
}
