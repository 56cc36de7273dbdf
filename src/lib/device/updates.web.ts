import type { UpdateService } from './updates.types';

/** A browser runs what the server has just sent. */
export const updates: UpdateService = {
  running: {
    updateId: null,
    createdAt: null,
    isEmbedded: true,
    isEnabled: false,
    channel: null,
    runtimeVersion: null,
  },
  async downloadNewer() {},
};
