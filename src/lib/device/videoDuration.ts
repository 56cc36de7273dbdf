import { createVideoPlayer } from './video';
import type { VideoPlayer } from './video.types';

const PATIENCE_MS = 5000;

function durationOf(player: VideoPlayer): Promise<number> {
  if (player.duration > 0) return Promise.resolve(player.duration);
  return new Promise((resolve) => {
    const timer = setTimeout(() => resolve(player.duration), PATIENCE_MS);
    player.on('status', (status) => {
      if (status === 'loading' || (status === 'ready' && player.duration <= 0)) return;
      clearTimeout(timer);
      resolve(status === 'error' ? 0 : player.duration);
    });
  });
}

/** A video's length in whole seconds; 0 when it cannot be learned. Never fails. */
export async function getVideoDurationSeconds(uri: string): Promise<number> {
  let player: VideoPlayer | undefined;
  try {
    player = createVideoPlayer(uri, { muted: true });
    const seconds = await durationOf(player);
    return Number.isFinite(seconds) ? Math.round(seconds) : 0;
  } catch {
    return 0;
  } finally {
    player?.release();
  }
}
