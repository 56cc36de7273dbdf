/*
 * Binds the home feed's one route to `homeFeed`.
 */
import type { Subject } from '../../http/subject.ts';
import { homeFeed } from './feed.ts';

export const home: Subject = {
  routes: { 'GET /v1/platform/home/feed': homeFeed },
};
