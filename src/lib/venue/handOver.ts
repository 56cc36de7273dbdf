import { setHandoff } from '@/lib/navigation/handoff';

import type { AvailableSpaceVenue, Venue } from './types';

/** Leaves a listed venue for its page, which can then draw at once. Answers the page's address. */
export function handOverVenue(venue: Venue | AvailableSpaceVenue): string {
  setHandoff(`venue:${venue.stadiumId}`, venue);
  return `/venue/${venue.stadiumId}`;
}
