import type { Subject } from '../../http/subject.ts';
import { inviteRoutes } from './inviteRoutes.ts';

export const workHome: Subject = { routes: inviteRoutes };
