import type { Subject } from '../../http/subject.ts';
import { routes } from './routes.ts';

export const finance: Subject = { routes };
