import type { Subject } from '../../http/subject.ts';
import { courseRoutes } from './courseRoutes.ts';

export const workClasses: Subject = { routes: courseRoutes };
