import { useState } from 'react';

import { alertError, showAlert } from '@/lib/dialog/alerts';
import { useLoad } from '@/lib/load/useLoad';
import { useReplacements } from '@/lib/load/useReplacements';
import * as salesApi from '@/lib/work/facades/salesApi';
import { membersChanged } from '@/lib/work/members/api';
import { MEMBER_STATUS_NORMAL } from '@/lib/work/members/labels';
import type { MemberOption } from '@/lib/work/members/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

export type Buyer = ReturnType<typeof useBuyer>;

/** Whom the screen sells to: the member that was picked, else the member or the lead that its address names. */
export function useBuyer(memberId: number, customerId: number) {
  const [picked, setPicked] = useState<MemberOption | null>(null);
  const [picking, setPicking] = useState(!memberId && !customerId);

  const lead = useLoad(() => salesApi.prepareCard(customerId), [customerId], {
    enabled: !memberId && customerId > 0,
    reloadOnFocus: false,
    onLoaded: () => membersChanged.announce(),
    onFailed: (error) => alertError('客资建档失败', error, ''),
  });
  const option = picked ?? lead.data;
  const id = option?.id ?? memberId;
  const file = useWorkQuery(salesApi.member, [id], { enabled: id > 0 });
  const member = file.data ?? option;

  return {
    member,
    /** The whole record, once it is there. */
    view: file.data,
    blocked: !!member && member.status !== MEMBER_STATUS_NORMAL,
    /** Why the member of the address could not be read. */
    error: member ? '' : file.error,
    reload: file.reload,
    replacements: useReplacements(id),
    picking,
    setPicking,
    pick(next: MemberOption) {
      setPicked(next);
      setPicking(false);
    },
  };
}

export const alertBlocked = () =>
  showAlert('会员状态不可用', '请先在客户管理中把会员恢复为「正常」，再充值或办卡');
