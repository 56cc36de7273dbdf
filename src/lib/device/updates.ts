import { ifLinked } from './ifLinked';
import { updatesOff } from './updates.off';
import type { UpdateService } from './updates.types';

const connect = (Updates: typeof import('expo-updates')): UpdateService => ({
  running: {
    updateId: Updates.updateId || null,
    createdAt: Updates.createdAt?.toISOString() ?? null,
    // Without the service only the installed code can run, whatever its flag says.
    isEmbedded: Updates.isEmbeddedLaunch || !Updates.isEnabled,
    isEnabled: Updates.isEnabled,
    channel: Updates.channel || null,
    runtimeVersion: Updates.runtimeVersion || null,
  },
  async downloadNewer() {
    const { isAvailable, isRollBackToEmbedded } = await Updates.checkForUpdateAsync();
    if (!isAvailable && !isRollBackToEmbedded) return false;
    await Updates.fetchUpdateAsync();
    return true;
  },
  restart: () => Updates.reloadAsync(),
});

export const updates = ifLinked(() => connect(require('expo-updates'))) ?? updatesOff;
