/** Runs requests and reports the outcome of the newest one only, and of none after `stop`. */
export function newestOnly() {
  let newest: object | null = null;
  let stopped = false;

  return {
    isBusy: () => newest !== null,
    start() {
      stopped = false;
    },
    stop() {
      stopped = true;
      newest = null;
    },
    async run<T>(request: () => Promise<T>, onReply: (reply: T) => void, onError: (error: unknown) => void) {
      if (stopped) return;
      const ticket = (newest = {});
      let report: () => void;
      try {
        const reply = await request();
        report = () => onReply(reply);
      } catch (error) {
        report = () => onError(error);
      }
      if (newest !== ticket) return;
      newest = null;
      report();
    },
  };
}
