import { BUSINESS, PEOPLE, STORE } from '../../core/cast.ts';
import { memberByPhone } from '../../core/people.ts';
import { avatarPicture } from '../../core/pictures.ts';
import { roleTemplates, staffMembers, type Role, type Staff } from '../../core/staff.ts';

type Hired = Pick<Staff, 'name' | 'phone'> & { gender: 1 | 2 };

/** Someone on the staff who does not use the app. */
const colleague = (n: number, name: string, gender: 1 | 2): Hired => ({
  name,
  gender,
  phone: `139${String(n).padStart(8, '0')}`,
});

function hire({ name, phone, gender }: Hired, role: Role, storeIds: number[] | null, more?: Partial<Staff>) {
  const portrait = avatarPicture(staffMembers.all().length * 2 + gender - 1);
  staffMembers.add({
    businessId: BUSINESS.chenguang,
    name,
    phone,
    avatar: memberByPhone(phone)?.avatar ?? (name ? portrait : ''),
    role,
    workspaces: [role === 'front_desk' ? 'academic' : role],
    storeIds,
    templateId: null,
    isLead: false,
    state: 'active',
    ...more,
  });
}

const addFrontDeskTemplate = () =>
  roleTemplates.add({
    businessId: BUSINESS.chenguang,
    name: '前台（订场与收款）',
    permissionKeys: [
      'space_booking.view',
      'space_booking.create',
      'space_orders.view',
      'space_orders.pay',
      'members.view',
      'card_sales.card_sell',
      'orders.pay',
      'daily_report.view',
      'iot_lights.view',
      'iot_lights.iot_light_control',
      'approvals.view',
      'approvals.submit',
    ],
    menuPaths: ['/space-grid', '/space-orders', '/members', '/member-recharge', '/finance?tab=d', '/iot'],
  });

export function seedStaff(): void {
  const { chaoyang, haidian, wangjing, xuhui, fengtai, tongzhou } = STORE;

  hire(PEOPLE.owner, 'owner', null, { workspaces: ['owner', 'manager'] });
  hire(PEOPLE.manager, 'manager', [chaoyang, haidian], { workspaces: ['manager', 'advisor'] });
  hire(PEOPLE.finance, 'finance', null, { isLead: true });
  hire(PEOPLE.operations, 'operations', null, { isLead: true });
  hire(PEOPLE.hr, 'hr', null, { isLead: true });
  hire(PEOPLE.academic, 'academic', [chaoyang]);
  hire(PEOPLE.advisor, 'advisor', [chaoyang]);
  hire(PEOPLE.coach, 'coach', [chaoyang, haidian], { isLead: true });
  hire(PEOPLE.twoBusinesses, 'manager', [wangjing]);
  hire(PEOPLE.configured, 'front_desk', [chaoyang], { templateId: addFrontDeskTemplate().id });
  hire(PEOPLE.storeless, 'advisor', []);

  hire(colleague(1, '沈一鸣', 1), 'manager', [xuhui]);
  hire(colleague(2, '刘思远', 1), 'advisor', [chaoyang, haidian], { isLead: true });
  hire(PEOPLE.withNotices, 'advisor', [wangjing]);
  hire(PEOPLE.withPayslip, 'coach', [chaoyang]);
  hire(colleague(5, '苏晴', 2), 'coach', [wangjing]);
  hire(colleague(6, '蒋文博', 1), 'finance', null);
  hire(colleague(7, '邓超群', 1), 'advisor', [chaoyang], { state: 'left' });
  hire(colleague(8, '', 2), 'front_desk', [haidian]);

  const feiyu = { businessId: BUSINESS.feiyu };
  hire(PEOPLE.twoBusinesses, 'owner', null, { ...feiyu, workspaces: ['owner', 'manager'] });
  hire(colleague(9, '罗志强', 1), 'coach', [fengtai], feiyu);
  hire(colleague(10, '叶可欣', 2), 'advisor', [fengtai, tongzhou], feiyu);
}
