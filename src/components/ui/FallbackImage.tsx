/*
 * Walks down a list of picture addresses, one step for each failed load.
 */
import { useState, type ReactNode } from 'react';

import { Picture } from './Picture';
import type { PictureProps } from './Picture.types';

interface FallbackImageProps extends Omit<PictureProps, 'uri' | 'onError'> {
  sources: readonly (string | null | undefined)[];
  fallback?: ReactNode;
}

/** Shows the first of `sources` that loads, else `fallback`. */
export function FallbackImage({ sources, fallback = null, ...picture }: FallbackImageProps) {
  // `[' a ', null, 'a', 'b']` becomes `['a', 'b']`, so a failed address is not tried twice.
  const candidates = [...new Set(sources.map((source) => source?.trim()).filter(Boolean))];
  const key = candidates.join('\n');
  const [reached, setReached] = useState({ key, index: 0 });
  // A position reached in another list does not count: new sources start at 0.
  const index = reached.key === key ? reached.index : 0;
  const uri = candidates[index];

  if (!uri) return fallback;
  return <Picture {...picture} uri={uri} onError={() => setReached({ key, index: index + 1 })} />;
}
