import { settings } from '@/lib/settings';

import { ifLinked } from './ifLinked';

const network = ifLinked<typeof import('expo-network')>(() => require('expo-network'));

/** Whether the phone itself knows that it has no network. With one, a request may still get nowhere. */
export async function isOffline(): Promise<boolean> {
  // The stand-in is reached over a cable too.
  if (!network || settings.usesStandIn) return false;
  const state = await network.getNetworkStateAsync().catch(() => null);
  return state?.type === network.NetworkStateType.NONE;
}
