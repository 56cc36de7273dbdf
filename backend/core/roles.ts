// The posts that staff are hired for. The app lists them too, in `src/lib/workSession/workspaces.ts`.

import type { Workspace } from './staff.ts';

interface RoleTerms {
  /** What HR calls it. */
  name: string;
  department: string;
  /** On the organisation chart, where it is not the name. */
  title?: string;
  leadTitle?: string;
  /** That of its own name, or one that it shares. */
  workspace: Workspace;
  /** Nobody opens an account for it: HR transfers people to it. */
  onlyByTransfer?: true;
  /** The template that they are paid by until HR says otherwise. */
  salary: SalaryName;
  /**
   * What it may do until its business configures otherwise. A code that ends in `:access` grants its whole domain.
   * The owner needs none.
   */
  codes: string[];
  /** Rights that have no code. */
  keys?: string[];
}

/** Their terms stand in `work/payroll/seed.ts`. */
export type SalaryName = '销售顾问薪资' | '全职教练薪资' | '店长薪资' | '前台与教务薪资' | '总部职能薪资';

const codes = (...lines: string[]) => lines.flatMap((line) => line.split(' '));

const EVERYONE = 'approval:request:view approval:request:create expense:document:submit';

const SERVING_CUSTOMERS = codes(
  'crm:customer:view crm:customer:create crm:customer:edit crm:follow:create crm:pool:claim',
  'member:profile:view member:profile:edit',
  'card:sell card:member:view card:operation:apply card:refund card:transfer card:extension',
  'edu:schedule:view edu:schedule:enroll edu:schedule:cancel edu:trial:view edu:trial:create edu:trial:edit',
  'space:book space:order:view space:order:create',
  'play:play:view play:record:view play:enroll tournament:tournament:view',
  'groupbuy:groupbuy:view groupbuy:join groupbuy:share',
  'finance:order:pay finance:invoice:apply esign:contract:view esign:contract:sign ccc:record:view',
);

const FRONT_DESK = codes(
  ...SERVING_CUSTOMERS,
  'card:freeze edu:schedule:signin edu:class:view space:lock space:cancel play:signin play:cancel',
  'finance:payment:view finance:order:cancel finance:invoice:view finance:invoice:create finance:refund:refund',
  'iot:device:view iot:light:view iot:light:control',
);

const ACADEMIC = codes(
  ...FRONT_DESK,
  'edu:access play:access crm:review:reply ccc:extension:view',
  'report:member:view report:course:view report:space:view report:play:view',
);

const MANAGER = codes(
  ...ACADEMIC,
  'crm:access member:access card:access space:access tournament:access groupbuy:access coupon:access',
  'order:confirm finance:refund:approve finance:invoice:cancel approval:access report:access',
  'ccc:record:edit ccc:extension:create ccc:extension:edit ccc:extension:delete',
  'esign:template:view salary:record:view staff:staff:view',
);

const TABLE = {
  owner: {
    name: '企业管理员',
    department: '总经办',
    title: '总经理',
    workspace: 'owner',
    salary: '总部职能薪资',
    codes: [],
  },
  manager: {
    name: '店长',
    department: '门店管理',
    workspace: 'manager',
    salary: '店长薪资',
    codes: codes(EVERYONE, ...MANAGER),
    keys: ['stadium_finance.view'],
  },
  finance: {
    name: '财务',
    department: '财务部',
    title: '会计',
    leadTitle: '财务负责人',
    workspace: 'finance',
    salary: '总部职能薪资',
    codes: codes(
      EVERYONE,
      'finance:access order:confirm approval:access report:access salary:record:view',
      'member:profile:view card:member:view card:operation:review',
    ),
  },
  operations: {
    name: '运营',
    department: '运营部',
    title: '运营专员',
    leadTitle: '运营负责人',
    workspace: 'operations',
    onlyByTransfer: true,
    salary: '总部职能薪资',
    codes: codes(
      EVERYONE,
      ...SERVING_CUSTOMERS,
      'workbench:operations:view workbench:operations:edit',
      'report:access groupbuy:access tournament:access coupon:access edu:class:view',
    ),
  },
  hr: {
    name: '人事',
    department: '人事部',
    title: '人事专员',
    leadTitle: '人事负责人',
    workspace: 'hr',
    salary: '总部职能薪资',
    codes: codes(EVERYONE, 'staff:access salary:access approval:access'),
  },
  academic: {
    name: '教务',
    department: '教务部',
    workspace: 'academic',
    salary: '前台与教务薪资',
    codes: codes(EVERYONE, ...ACADEMIC),
  },
  front_desk: {
    name: '前台',
    department: '教务部',
    workspace: 'academic',
    onlyByTransfer: true,
    salary: '前台与教务薪资',
    codes: codes(EVERYONE, ...FRONT_DESK),
  },
  advisor: {
    name: '销售',
    department: '销售部',
    title: '课程顾问',
    leadTitle: '销售主管',
    workspace: 'advisor',
    salary: '销售顾问薪资',
    codes: codes(EVERYONE, ...SERVING_CUSTOMERS, 'report:card:self'),
  },
  coach: {
    name: '教练',
    department: '教学部',
    leadTitle: '教学主管',
    workspace: 'coach',
    salary: '全职教练薪资',
    codes: codes(
      EVERYONE,
      'edu:schedule:view edu:schedule:enroll edu:schedule:signin edu:growth:create',
      'edu:schedule:create edu:schedule:edit edu:schedule:delete',
      'edu:trial:view edu:trial:create edu:trial:edit member:profile:view crm:review:reply',
    ),
  },
} satisfies Record<string, RoleTerms>;

export const ROLES: Record<keyof typeof TABLE, RoleTerms> = TABLE;
