import { refuse } from '../../core/refusal.ts';
import { isActive, staffMembers, type Staff } from '../../core/staff.ts';
import { Table } from '../../core/table.ts';

/** By the id of the staff member whose code it is. */
export const referralCodes = new Table<{ id: number; code: string }>('推荐码不存在');

export function referrerOf(businessId: number, code: string): Staff {
  const staff = staffMembers.get(referralCodes.find((row) => row.code === code)?.id ?? 0);
  return staff?.businessId === businessId && isActive(staff) ? staff : refuse('推荐码无效，请向推荐人核对');
}
