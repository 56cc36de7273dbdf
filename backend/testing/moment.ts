// Tests take place on an ordinary Wednesday, from one in the afternoon in China, whenever they are started.
// Imported first, this sets the clock of a process. Those that it starts, and their pages, follow by `aheadMs`.

const MOMENT = Date.parse('2026-07-15T13:00+08:00');

process.env.CLOCK_AHEAD_MS ??= String(MOMENT - Date.now());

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
