import { useDebounced } from '@/lib/load/useDebounced';
import { useLoad } from '@/lib/load/useLoad';

import { searchPlaces } from './api';
import type { PlaceSuggestion } from './types';

const TYPING_PAUSE_MS = 300;

export interface PlaceSearch {
  places: PlaceSuggestion[];
  searching: boolean;
}

/** The places for what is being typed, asked for once the typing pauses. Never those of an earlier query. */
export function usePlaceSearch(query: string, region?: string): PlaceSearch {
  const keyword = query.trim();
  const paused = useDebounced(keyword, TYPING_PAUSE_MS) === keyword;
  const { data } = useLoad(() => searchPlaces(keyword, region), [keyword, region], { enabled: paused });
  return { places: data ?? [], searching: keyword !== '' && data === null };
}
