/** What one tab of a browser keeps for itself, also when it is reloaded. A phone has no tabs. */
export const tabStorage = {
  get: async (_key: string): Promise<string | null> => null,
  async set(_key: string, _value: string): Promise<void> {},
  async remove(_key: string): Promise<void> {},
};
