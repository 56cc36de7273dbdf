import { workHttp } from '@/lib/http/workClient';
import { parseNamed } from '@/lib/work/core/types';

export const getCourseOptions = () => workHttp.getAll('/api/courses', parseNamed, { lite: 1 });
