import { openingAddress } from '@/lib/device/appRun';
import { setMetricsConsent } from '@/lib/device/metrics';
import { setVideoCacheSize } from '@/lib/device/videoCache';
import { dropLegacyApiBase } from '@/lib/http/apiBase';
import { clearSession } from '@/lib/http/tokens';
import { useLocationStore } from '@/lib/location/store';
import { useAuthStore } from '@/lib/session/authStore';

import { hasConsent } from './consent';
import { captureInvite } from './incomingLinks';
import { recordCurrentUpdate } from './updateHistory';

const VIDEO_CACHE_BYTES = 1024 ** 3;

/** Runs once, while the first screen is shown, which does not wait for it. Never fails. */
export async function startUp(): Promise<void> {
  void recordCurrentUpdate();
  void setVideoCacheSize(VIDEO_CACHE_BYTES);
  // Metrics may still be allowed from another phone whose data were moved to this one: this withdraws that.
  void hasConsent().then(setMetricsConsent);
  captureInvite(openingAddress());

  // Tokens that another backend issued are of no use to this one.
  if (await dropLegacyApiBase()) await Promise.allSettled([clearSession()]);
  await Promise.allSettled([useAuthStore.getState().hydrate(), useLocationStore.getState().hydrate()]);
}
