import type { Role } from './staff.ts';

// What each role may do until its business configures otherwise. A code that ends in `:access` grants its
// whole domain. The owner needs none.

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

export const ROLE_CODES: Record<Role, string[]> = {
  owner: [],
  manager: codes(EVERYONE, ...MANAGER),
  academic: codes(EVERYONE, ...ACADEMIC),
  front_desk: codes(EVERYONE, ...FRONT_DESK),
  advisor: codes(EVERYONE, ...SERVING_CUSTOMERS, 'report:card:self'),
  coach: codes(
    EVERYONE,
    'edu:schedule:view edu:schedule:enroll edu:schedule:signin edu:growth:create',
    'edu:schedule:create edu:schedule:edit edu:schedule:delete',
    'edu:trial:view edu:trial:create edu:trial:edit member:profile:view crm:review:reply',
  ),
  operations: codes(
    EVERYONE,
    ...SERVING_CUSTOMERS,
    'workbench:operations:view workbench:operations:edit',
    'report:access groupbuy:access tournament:access coupon:access edu:class:view',
  ),
  finance: codes(
    EVERYONE,
    'finance:access order:confirm approval:access report:access salary:record:view',
    'member:profile:view card:member:view card:operation:review',
  ),
  hr: codes(EVERYONE, 'staff:access salary:access approval:access'),
};

/** Rights that have no API code. */
export const ROLE_KEYS: Partial<Record<Role, string[]>> = {
  manager: ['stadium_finance.view'],
};
