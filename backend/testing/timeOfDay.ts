// Tests take place from one in the afternoon in China, whenever they are started: the hour changes no result.
// Imported first, this sets the clock of a process. Those that it starts, and their pages, follow by `aheadMs`.

const HOUR = 3_600_000;
const sinceMidnight = (Date.now() + 8 * HOUR) % (24 * HOUR);

process.env.CLOCK_AHEAD_MS ??= String(13 * HOUR - sinceMidnight);

export const aheadMs = Number(process.env.CLOCK_AHEAD_MS);

/** Runs in pages too, and so uses nothing from outside. */
export function setClockAhead(ms: number): void {
  const { now } = Date;
  Date.now = () => now() + ms;
  globalThis.Date = new Proxy(Date, {
    construct: (target, values, asked) =>
      Reflect.construct(target, values.length > 0 ? values : [target.now()], asked),
  });
}

setClockAhead(aheadMs);
