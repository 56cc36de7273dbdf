import { setHandoff } from '@/lib/navigation/handoff';

import type { AvailableSpaceVenue, Venue } from './types';

/** Leaves a listed venue for its page, which can then draw at once. Answers the page's address. */
export function handOverVenue(venue: Venue | AvailableSpaceVenue): string {
  // A search for free hours tells what those cost, not from what price on one plays there.
  setHandoff(`venue:${venue.stadiumId}`, 'availableSlots' in venue ? { ...venue, minPrice: 0 } : venue);
  return `/venue/${venue.stadiumId}`;
}
