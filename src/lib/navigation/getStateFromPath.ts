import { getStateFromPath as matchAll } from 'expo-router/build/fork/getStateFromPath';

type Options = NonNullable<Parameters<typeof matchAll>[1]>;
type Screens = Options['screens'];

/**
 * Stands in for the router's own (see metro.config.js), which sorts and compiles the patterns of all screens whenever
 * it reads an address: a tenth of every navigation. Here it gets only those whose fixed parts all occur in the address.
 */
export function getStateFromPath(address: string, options?: Options, segments?: string[]) {
  const parts = new Set(['', ...address.split(/[/?#]/)]);
  const mayMatch = (pattern = '') =>
    pattern.split('/').every((part) => parts.has(part) || /^[:*(]/.test(part));

  function narrow(screens: Screens): Screens {
    const near = Object.entries(screens).flatMap(([name, screen]) => {
      const { path, screens: inner } = typeof screen === 'object' ? screen : { path: screen };
      if (!mayMatch(path)) return [];
      return [[name, inner ? { ...Object(screen), screens: narrow(inner) } : screen]];
    });
    return Object.fromEntries(near);
  }

  return matchAll(address, options && { ...options, screens: narrow(options.screens) }, segments);
}
