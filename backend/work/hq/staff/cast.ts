import { colleague } from '../../../services/workSession/cast.ts';

/** HR has asked for her account as manager of 中关村店; it waits for the owner. */
export const NEW_MANAGER = colleague(31, '周雅婷', 2);

export const DISABLED = colleague(32, '曹雨桐', 2);

/** `PEOPLE.academic`'s post. */
export const ACADEMIC_STAFF_ID = 506;
