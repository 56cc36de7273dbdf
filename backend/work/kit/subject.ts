import type { Subject } from '../../http/subject.ts';
import { settings } from '../../settings.ts';
import { attachmentRoutes } from './attachments.ts';
import { galleryLevers, galleryRoutes } from './gallery.ts';

export const workKit: Subject = settings.gallery
  ? { routes: { ...attachmentRoutes, ...galleryRoutes }, levers: galleryLevers }
  : { routes: attachmentRoutes };
