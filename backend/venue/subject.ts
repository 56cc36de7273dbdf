import type { Subject } from '../http/subject.ts';
import { locationCounts } from './counts.ts';

export const venue: Subject = {
  routes: {
    'GET /v1/platform/stadium/location-counts': locationCounts,
  },
};
