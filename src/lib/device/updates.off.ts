import type { UpdateService } from './updates.types';

/** Without the service, the code that was installed or served is all there is. */
export const updatesOff: UpdateService = {
  running: {
    updateId: null,
    createdAt: null,
    isEmbedded: true,
    isEnabled: false,
    channel: null,
    runtimeVersion: null,
  },
  downloadNewer: async () => false,
  async restart() {},
};
