/*
 * Joins the document routes and their seed into one subject.
 */
import type { Subject } from '../../http/subject.ts';
import { routes } from './routes.ts';
import { seedDocuments } from './seed.ts';

export const workDocuments: Subject = { seed: seedDocuments, routes };
