import type { Subject } from '../../http/subject.ts';
import { salesTargetRoutes } from './salesRoutes.ts';

export const targets: Subject = { routes: salesTargetRoutes };
