/** Runs one piece of work at a time for each key. Callers that come while it runs get the same outcome. */
export function singleFlight<T>(): (key: string | number, work: () => Promise<T>) => Promise<T> {
  const flights = new Map<string | number, Promise<T>>();
  return (key, work) => {
    let flight = flights.get(key);
    if (!flight) {
      flight = work().finally(() => flights.delete(key));
      flights.set(key, flight);
    }
    return flight;
  };
}
