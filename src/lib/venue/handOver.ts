import { qs } from '@/lib/http/qs';
import { setHandoff, takeHandoff } from '@/lib/navigation/handoff';

import type { AvailableSpaceVenue, Venue } from './types';

/** The venue's page, from which its courts and lessons open on that day. */
export const venuePage = (stadiumId: number, date = '') => `/venue/${stadiumId}${qs({ date })}`;

/** Hands a listed venue over to its page, which can then draw at once. Answers the page's address. */
export function handOverVenue(venue: Venue | AvailableSpaceVenue): string {
  setHandoff(`venue:${venue.stadiumId}`, venue);
  return venuePage(venue.stadiumId, 'availableSlots' in venue ? venue.availableSlots[0]?.date : '');
}

/** For the court grid, which has to name the venue in an order even if its page can't be read. */
export function handOverVenueName(stadiumId: number, name: string): void {
  setHandoff(`venue:${stadiumId}`, { ...takeHandoff(`venue:${stadiumId}`), name });
}
