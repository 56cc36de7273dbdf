/*
 * Offers the attachment routes as a subject without a seed.
 */
import type { Subject } from '../../http/subject.ts';
import { attachmentRoutes } from './attachments.ts';

export const workKit: Subject = { routes: attachmentRoutes };
