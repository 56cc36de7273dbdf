import { BUSINESS, PEOPLE, STORE } from '../../core/cast.ts';
import { memberByPhone } from '../../core/people.ts';
import { unusedAvatar } from '../../core/pictures.ts';
import { ROLES } from '../../core/roles.ts';
import { roleTemplates, staffMembers, type Role, type Staff } from '../../core/staff.ts';
import { COACH, colleague } from './cast.ts';

type Hired = Pick<Staff, 'name' | 'phone'> & { gender: 1 | 2 };

function hire({ name, phone, gender }: Hired, role: Role, storeIds: number[] | null, more?: Partial<Staff>) {
  staffMembers.add({
    businessId: BUSINESS.chenguang,
    name,
    phone,
    avatar: memberByPhone(phone)?.avatar ?? (name ? unusedAvatar(gender) : ''),
    intro: '',
    role,
    workspaces: [ROLES[role].workspace],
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
  hire(PEOPLE.coach, 'coach', [chaoyang, haidian], {
    isLead: true,
    intro: '国家二级运动员，执教 8 年，擅长帮成人学员打好正反手基础。',
  });
  hire(PEOPLE.twoBusinesses, 'manager', [wangjing]);
  hire(PEOPLE.configured, 'front_desk', [chaoyang], { templateId: addFrontDeskTemplate().id });
  hire(PEOPLE.storeless, 'advisor', []);

  hire(colleague(1, '沈一鸣', 1), 'manager', [xuhui]);
  hire(colleague(2, '刘思远', 1), 'advisor', [chaoyang, haidian], { isLead: true });
  hire(PEOPLE.withNotices, 'advisor', [wangjing]);
  hire(PEOPLE.withPayslip, 'coach', [chaoyang], { intro: '执教 12 年，主攻双打战术与网前技术。' });
  hire(COACH.su, 'coach', [wangjing], { intro: '羽毛球国家一级运动员，步法教学细致。' });
  hire(colleague(6, '蒋文博', 1), 'finance', null);
  hire(colleague(7, '邓超群', 1), 'advisor', [chaoyang], { state: 'left' });
  hire(colleague(8, '江映秋', 2), 'front_desk', [haidian]);

  const feiyu = { businessId: BUSINESS.feiyu };
  hire(PEOPLE.twoBusinesses, 'owner', null, { ...feiyu, workspaces: ['owner', 'manager'] });
  hire(COACH.luo, 'coach', [fengtai], { ...feiyu, intro: '执教 6 年，带出多名区级比赛前三名。' });
  hire(colleague(10, '叶可欣', 2), 'advisor', [fengtai, tongzhou], feiyu);

  hire(COACH.gu, 'coach', [haidian, chaoyang], { intro: '体育大学网球专项毕业，善用视频回放纠正动作。' });
  hire(COACH.shen, 'coach', [chaoyang], { intro: '前省队队员，专注青少年启蒙，课堂节奏轻快。' });
  hire(COACH.fang, 'coach', [wangjing], { intro: '前省青年队双打选手，擅长讲解轮转与封网。' });
  hire(COACH.lu, 'coach', [xuhui], { intro: '执教 9 年，注重底线稳定性与移动。' });
  hire(COACH.du, 'coach', [tongzhou], { ...feiyu, intro: '前职业青年队后卫，注重基本功与比赛意识。' });
}
