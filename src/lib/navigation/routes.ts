import type { Href } from 'expo-router';
import { ctx } from 'expo-router/_ctx';
import type { ComponentType } from 'react';

import { matchPaneRoute } from './matchPaneRoute';

interface ScreenModule {
  default: ComponentType;
}

/** A group folder and a closing `index` may be written in a path or left out. */
export const withoutOptionalSegments = (path: string) =>
  path.replace(/\/\(\w+\)|\/index(?=$|\?)/g, '') || '/';

const fileOfPattern = new Map(
  ctx
    .keys()
    .filter((file) => !/\/[_+]/.test(file))
    .map((file) => [withoutOptionalSegments(file.replace(/^\.|\.tsx?$/g, '')), file]),
);
const patterns = [...fileOfPattern.keys()];

/** The pattern of the screen at an address, for which `loadScreen` has its file. Loads none. */
export function patternAt(href: Href): string | undefined {
  const path = typeof href === 'string' ? href : href.pathname;
  return matchPaneRoute(withoutOptionalSegments(path), patterns)?.pathname;
}

/** Whether the app has a screen at an address that came from outside. */
export const hasRoute = (href: Href): boolean => patternAt(href) !== undefined;

/** The route file of a pattern, which the browser build has to fetch first. */
export async function loadScreen(pattern: string): Promise<ScreenModule> {
  const file = fileOfPattern.get(pattern);
  if (!file) throw new Error(`No screen at ${pattern}`);
  return ctx<ScreenModule | Promise<ScreenModule>>(file);
}

// All but the root's, which is there already, and may be what is asking.
const layouts = ctx.keys().filter((file) => /\/.+\/_layout\.tsx$/.test(file));

/** The layouts around a screen, which the browser build fetches apart from it. */
export async function loadLayouts(pattern: string): Promise<void> {
  const file = fileOfPattern.get(pattern);
  const around = layouts.filter((layout) => file?.startsWith(layout.replace('_layout.tsx', '')));
  await Promise.all(around.map((layout) => ctx(layout)));
}
