/*
 * Joins the invoice routes and their seed into one subject.
 */
import type { Subject } from '../../http/subject.ts';
import { routes } from './routes.ts';
import { seedInvoiceRequests } from './seed.ts';

export const workInvoices: Subject = { seed: seedInvoiceRequests, routes };
