import { PEOPLE } from '../../core/cast.ts';

/** The coach's ticket, and the regular's three. */
export const TICKET = { ofCoach: 1, resolved: 2, pending: 3, closed: 4 } as const;

/** Staff whom the platform has made handlers: they see and answer everyone's tickets. */
export const HANDLERS = [PEOPLE.operations];
