import { setHandoff, takeHandoff } from '@/lib/navigation/handoff';

import type { AvailableSpaceVenue, Venue } from './types';

/** Hands a listed venue over to its page, which can then draw at once. Answers the page's address. */
export function handOverVenue(venue: Venue | AvailableSpaceVenue): string {
  // After a search for free hours, the price is that of those hours and not the venue's lowest.
  setHandoff(`venue:${venue.stadiumId}`, 'availableSlots' in venue ? { ...venue, minPrice: 0 } : venue);
  return `/venue/${venue.stadiumId}`;
}

/** For the court grid, which has to name the venue in an order even if its page can't be read. */
export function handOverVenueName(stadiumId: number, name: string): void {
  setHandoff(`venue:${stadiumId}`, { ...takeHandoff(`venue:${stadiumId}`), name });
}
