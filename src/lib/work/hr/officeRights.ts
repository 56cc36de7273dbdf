import { workCan, type MaybeAccess } from '@/lib/work/core/permissions';

import { HR_SECTION_PERMISSIONS, type HrSection } from './sections';

/**
 * The rights on HR's other screens. Configured roles need the key of a section, and default roles the rights over
 * staff.
 */
export const officeCan = (access: MaybeAccess, section: HrSection, action: 'view' | 'create' | 'edit') =>
  workCan(access, `${HR_SECTION_PERMISSIONS[section]}.${action}`, [
    action === 'view' ? 'staff:staff:view' : 'staff:staff:edit',
  ]);
