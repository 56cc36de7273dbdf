/*
 * Lets one permission template be chosen for a staff member and saves the choice through
 * assignStaffRole. The choice is held as a draft until the save button is pressed, and saving is
 * disabled while the templates load or when they failed to load.
 */
import { Chip } from '@/components/ui';
import { FilterRow, Hint } from '@/components/work/kit';
import { useEdits } from '@/lib/load/useEdits';
import * as storeApi from '@/lib/work/facades/storeApi';
import type { StaffDirectoryEntry } from '@/lib/work/hq/staff/types';
import { useStaffSave } from '@/lib/work/hq/staff/useStaffSave';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { StaffSheet } from './StaffSheet';

interface StaffRoleSheetProps {
  staff: StaffDirectoryEntry;
  onClose: () => void;
  onDone: () => void;
}

export function StaffRoleSheet({ staff, onClose, onDone }: StaffRoleSheetProps) {
  const templates = useWorkQuery(storeApi.staffRoleOptions, [], { cached: true });
  // Starts from the template held now. Null is a real choice, the default permissions of the post,
  // and is sent as such; its chip comes first and needs no loaded data.
  const [{ roleId }, change] = useEdits({ roleId: staff.roleId });
  const { saving, save } = useStaffSave(onDone);

  return (
    <StaffSheet
      title={`匹配权限 · ${staff.name || staff.phone}`}
      saving={saving}
      disabled={templates.loading || !!templates.error}
      onSave={() => save(() => storeApi.assignStaffRole(staff.id, roleId))}
      onClose={onClose}
    >
      <Hint lines={0}>权限模板由超级管理员维护。人事仅可匹配店长及以下的受限模板；重要角色需超管审批。</Hint>
      {!!templates.error && <Hint tone="warn">{templates.error}</Hint>}
      <FilterRow>
        {[{ id: null, name: '岗位默认权限' }, ...(templates.data ?? [])].map(({ id, name }) => (
          <Chip key={id ?? 0} label={name} selected={id === roleId} onPress={() => change({ roleId: id })} />
        ))}
      </FilterRow>
    </StaffSheet>
  );
}
