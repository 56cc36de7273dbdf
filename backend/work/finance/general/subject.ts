/*
 * Joins the seeding and the routes of general receipts into one subject.
 */
import type { Subject } from '../../../http/subject.ts';
import { routes } from './routes.ts';
import { seedGeneralReceipts } from './seed.ts';

export const generalReceipts: Subject = { seed: seedGeneralReceipts, routes };
