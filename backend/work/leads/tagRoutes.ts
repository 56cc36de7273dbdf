/*
 * Lists the tags and groups of the staff member's own business, newest tag first, and adds tags to
 * it.
 */
import { now } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { requireRight, requireStaffAccount } from '../../http/rights.ts';
import type { Routes } from '../../http/subject.ts';
import { groupsOf, tags, tagsOf } from './records.ts';

export const tagRoutes: Routes = {
  'GET /api/crm/tags': (call) =>
    tagsOf(requireStaffAccount(call).businessId)
      .sort((a, b) => b.createdAt - a.createdAt)
      .map(({ id, name, createdAt, categoryType, groupName }) => ({
        id,
        name,
        createdAt,
        categoryType,
        groupName,
      })),

  'POST /api/crm/tags'(call) {
    const businessId = requireRight(call, 'customers.crm_customer_edit', 'crm:customer:edit').business.id;
    // White space goes everywhere, not just at the ends, and before both checks. A name typed with
    // a space inside thus counts as the same tag as the one without, and two letters with a space
    // between them have length 2.
    const name = call.text('name').replace(/\s/g, '');
    if (name.length < 2 || name.length > 50) refuse('标签名称须为 2 到 50 个字');
    if (tagsOf(businessId).some((tag) => tag.name === name)) refuse('该标签已存在', 409);
    return { id: tags.add({ businessId, name, categoryType: null, groupName: '', createdAt: now() }).id };
  },

  'GET /api/crm/groups': (call) =>
    groupsOf(requireStaffAccount(call).businessId).map(({ id, name }) => ({ id, name })),
};
