/*
 * Keeps the draft of a new lead, settles which store it belongs to, and looks its phone number up
 * while the user types. The draft holds what was typed, whereas the `form` that is handed out,
 * checked and sent is rebuilt on each render with the store filled in. The lookup's decision goes
 * three ways: to a dialog once it has loaded, to the `warning` text, and to `submit`, which stops
 * on one that stands in the way.
 */
import { router } from 'expo-router';
import { useState } from 'react';

import { confirmAction, showAlert } from '@/lib/dialog/alerts';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { goBackOr } from '@/lib/navigation/goBack';
import * as salesApi from '@/lib/work/facades/salesApi';
import { useWorkStore } from '@/lib/workSession/workStore';

import { leadsChanged } from './api';
import { customerHref } from './links';
import {
  duplicateDecision,
  newCustomerBody,
  newCustomerDefaults,
  NO_CHANNEL,
  validateNewCustomer,
  type DuplicateDecision,
  type NewCustomerForm,
} from './newForm';
import { PHONE_RULE } from './phone';
import { useCustomerLookups } from './useCustomerLookups';

/**
 * A decision of another kind lets the submission through, though its message may still show as the
 * warning.
 */
const standsInTheWay = ({ kind }: DuplicateDecision) => kind === 'blocked' || kind === 'view';

async function tellOfDuplicate(decision: DuplicateDecision) {
  if (decision.kind === 'blocked') await showAlert(decision.message);
  if (decision.kind !== 'view') return;
  const { message, customerId: id, phone, scope } = decision;
  if (await confirmAction({ title: '提示', message, confirmText: '去查看' })) {
    router.push(customerHref({ id, phone }, scope));
  }
}

/** The form of a new lead, which looks up its phone number as soon as that is whole. */
export function useNewCustomer() {
  const [draft, setDraft] = useState(newCustomerDefaults());
  // Starts from the draft of the current render, so fields that change together belong in one
  // call: a second call in the same render would drop the first.
  const change = (fields: Partial<NewCustomerForm>) => setDraft({ ...draft, ...fields });

  const lookups = useCustomerLookups();
  const { stadiums, channels } = lookups;
  const isSales = lookups.portal === 'sales';
  const activeStoreId = useWorkStore((s) => (s.portal === 'store' ? s.stadiumId : null));
  const onlyStoreId = stadiums.length === 1 ? stadiums[0]?.id : undefined;
  // The active store outranks a picked one, and a lone store is filled in only when neither
  // exists: with the single store 7 and nothing picked, `stadiumId` is 7.
  const form = { ...draft, stadiumId: activeStoreId ?? draft.stadiumId ?? onlyStoreId };

  const staffId = useWorkStore((s) => s.access?.staffId);
  const { data: decision } = useLoad(
    async () => duplicateDecision(await salesApi.lookUpCustomer(form.phone), { staffId, isSales }),
    [form.phone, staffId, isSales],
    { enabled: PHONE_RULE.test(form.phone), reloadOnFocus: false, onLoaded: tellOfDuplicate },
  );

  const { busy, run } = useAction();

  function submit() {
    const fault = validateNewCustomer(form);
    // An empty channel list proves a missing setup only once it has loaded without an error.
    const unconfigured =
      fault === NO_CHANNEL && channels.length === 0 && !lookups.channelsLoading && !lookups.channelsError;
    if (fault) {
      return showAlert(fault, unconfigured ? '商户还没有配置来源渠道，请联系管理员在网页后台添加' : '');
    }
    if (decision && standsInTheWay(decision)) return tellOfDuplicate(decision);
    return run({
      request: () => salesApi.createCustomer(newCustomerBody(form)),
      announces: leadsChanged,
      onError: '添加失败',
      onMade: ({ advisorId }) =>
        void showAlert('操作成功', advisorId ? '' : '这条客资没有归属销售，已放进公海客资。'),
      onDone: () => goBackOr('/work/sales/customers'),
    });
  }

  return {
    form,
    change,
    lookups,
    isSales,
    picksStore: activeStoreId === null,
    warning: decision && decision.kind !== 'none' ? decision.message : '',
    busy,
    submit,
  };
}

export type NewCustomer = ReturnType<typeof useNewCustomer>;
