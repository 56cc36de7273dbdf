/*
 * Fills one business with sample data for the staff screens: three permission templates, a
 * disabled account and a manager's account that waits for approval. It goes through the same
 * functions as the routes, so the records obey the same checks.
 */
import { BUSINESS, PEOPLE, STORE } from '../../../core/cast.ts';
import { backdated, momentOf, today } from '../../../core/clock.ts';
import { roleTemplates, staffOf } from '../../../core/staff.ts';
import { withoutStaffNotices } from '../../../core/staffNotices.ts';
import { closeAccount, openAccount } from './accounts.ts';
import { DISABLED, NEW_MANAGER } from './cast.ts';
import { requestAccount } from './requests.ts';

const businessId = BUSINESS.chenguang;

/**
 * Keys and paths come as one text split at single spaces. The two approval keys go into each
 * template.
 */
const addTemplate = (name: string, keys: string, paths: string) =>
  roleTemplates.add({
    businessId,
    name,
    permissionKeys: ['approvals.view', 'approvals.submit', ...keys.split(' ')],
    menuPaths: paths.split(' '),
  });

export function seed(): void {
  addTemplate(
    '销售（仅客资跟进）',
    'customers.crm_customer_create customers.crm_customer_edit customers.crm_follow_create public_customers.crm_pool_claim',
    '/customers?scope=mine /customers?scope=public /customers?scope=all',
  );
  addTemplate(
    '门店出纳（收退款审核）',
    'daily_report.view payments.view payments.approve refunds.view refunds.approve',
    '/finance?tab=d /finance?tab=p /finance?tab=f',
  );
  addTemplate(
    '教务（订场与经营报表）',
    'space_booking.view space_booking.create space_orders.pay members.view report_business.view',
    '/space-grid /space-orders /members',
  );

  const atHaidian = ({ name, phone }: typeof DISABLED) => ({
    businessId,
    name,
    phone,
    storeIds: [STORE.haidian],
  });
  closeAccount(openAccount({ ...atHaidian(DISABLED), role: 'academic' }), 'disabled');
  // 15 * 60 + 12 is 912 minutes after midnight, so the request is dated 15:12 yesterday. It is
  // filed in the name of HR and opens no account yet.
  backdated(momentOf(today(-1), 15 * 60 + 12), () =>
    withoutStaffNotices(() =>
      requestAccount(staffOf(PEOPLE.hr), { ...atHaidian(NEW_MANAGER), role: 'manager' }),
    ),
  );
}
