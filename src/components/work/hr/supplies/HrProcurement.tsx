/*
 * Handles an item's purchases with one form for two tasks, requesting a purchase and recording a
 * delivery, above the list of past purchases. The chosen `purchaseId` decides the task: empty
 * means a new request, an id means a delivery for that purchase. Labels, fields and the API call
 * all follow from it. Once an action succeeds, the purchases and the caller's data are refreshed
 * and the sent fields are cleared from the draft.
 */
import { Text, View } from 'react-native';

import { Button } from '@/components/ui';
import {
  blockStyles,
  HrBadge,
  HrDisclosure,
  HrEmpty,
  HrFeedback,
  HrField,
  HrPick,
  useWorkflowAction,
} from '@/components/work/kit';
import { clearSent } from '@/lib/load/clearSent';
import { useKept } from '@/lib/load/useKept';
import { offeredChoice } from '@/lib/work/hr/rules';
import { suppliesApi } from '@/lib/work/hr/supplies/api';
import {
  awaitsDelivery,
  firstQuantity,
  purchaseBadge,
  purchaseBody,
  purchaseCounts,
  purchaseOptions,
  type PurchaseDraft,
} from '@/lib/work/hr/supplies/rules';
import type { HrPurchase } from '@/lib/work/hr/supplies/types';
import { formatCents } from '@/lib/work/kit/money';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

interface HrProcurementProps {
  itemId: number;
  /**
   * With neither right the form is hidden and only the records remain. With `canEdit` alone the
   * submit button stays disabled until a purchase is chosen, as an empty choice would mean a new
   * request.
   */
  canCreate: boolean;
  canEdit: boolean;
  onSaved: () => unknown;
}

/**
 * The fields hold text as typed, numbers included, and `purchaseBody` turns them into the request.
 */
const BLANK: PurchaseDraft = { purchaseId: '', quantity: '1', amount: '', reason: '' };

export function HrProcurement({ itemId, canCreate, canEdit, onSaved }: HrProcurementProps) {
  const query = useWorkQuery(suppliesApi.purchases, [itemId], { cached: true });
  const [draft, setDraft] = useKept('purchase', BLANK);
  // Merges into the latest draft through the updater, so two changes made before the next render
  // do not overwrite each other.
  const edit = (changes: Partial<PurchaseDraft>) => setDraft((now) => ({ ...now, ...changes }));
  // Both refreshes start together and `Promise.all` waits for the two of them. It rejects as soon
  // as either one fails.
  const action = useWorkflowAction(Object.values(draft), () => Promise.all([query.reload(), onSaved()]), {
    saved: '',
    fallback: '操作失败',
  });

  // The fallback lets the options be worked out before loading ends. The empty notice tests
  // `query.data` instead, so it does not claim there are no purchases while they are still on
  // their way.
  const purchases = query.data ?? [];
  const options = purchaseOptions(purchases, canCreate, canEdit);
  // A kept choice may have dropped out of the options, for example after a reload or a change of
  // rights. Code below must use this checked value and not `draft.purchaseId`.
  const purchaseId = offeredChoice(draft.purchaseId, options);

  // After a delivery another number is still to come, so it is chosen anew.
  const sentFields = purchaseId ? { purchaseId: '', quantity: '1', reason: '' } : { reason: '' };

  // Puts the checked id into the body too, so the body and the endpoint agree. An empty id calls
  // `request(itemId, body)`, and an id such as "P7" calls `receive(itemId, "P7", body)`.
  function save() {
    const body = purchaseBody({ ...draft, purchaseId });
    return purchaseId ? suppliesApi.receive(itemId, purchaseId, body) : suppliesApi.request(itemId, body);
  }

  return (
    <>
      <HrDisclosure title="采购与验收">
        <Text style={blockStyles.muted}>审批通过后按实际到货量验收。付款由审批中心另行处理。</Text>
        {(canCreate || canEdit) && (
          <>
            <HrPick
              label="办理事项"
              value={purchaseId}
              options={options}
              onChange={(id) => edit({ purchaseId: id, quantity: firstQuantity(purchases, id) })}
            />
            <HrField
              label={purchaseId ? '本次验收数量' : '采购数量'}
              keyboardType="number-pad"
              value={draft.quantity}
              onChange={(quantity) => edit({ quantity })}
            />
            {!purchaseId && canCreate && (
              <HrField
                label="采购总额（元）"
                keyboardType="decimal-pad"
                placeholder="0.00"
                value={draft.amount}
                onChange={(amount) => edit({ amount })}
              />
            )}
            <HrField
              multiline
              label={purchaseId ? '验收凭证与说明' : '采购用途'}
              placeholder="填写用途或到货情况，便于后续核对"
              value={draft.reason}
              onChange={(reason) => edit({ reason })}
            />
            <Button
              title={purchaseId ? '确认验收入库' : '提交采购申请'}
              disabled={!purchaseId && !canCreate}
              loading={action.busy}
              onPress={() => action.run(save, () => setDraft(clearSent(draft, sentFields)))}
            />
            {action.feedback}
          </>
        )}
      </HrDisclosure>
      <HrFeedback loading={query.loading} error={query.error} />
      {purchases.length > 0 && <Text style={blockStyles.title}>{`采购记录 · ${purchases.length}`}</Text>}
      {purchases.map((purchase) => (
        <PurchaseBlock key={purchase.id} purchase={purchase} canEdit={canEdit} />
      ))}
      {query.data?.length === 0 && <HrEmpty title="暂无采购记录" />}
    </>
  );
}

/**
 * A read-only record. Deliveries are entered in the form above, which sits in a collapsible
 * section, so the hint tells those who may edit where to go while goods are still awaited.
 */
function PurchaseBlock({ purchase, canEdit }: { purchase: HrPurchase; canEdit: boolean }) {
  const badge = purchaseBadge(purchase);
  return (
    <View style={blockStyles.inset}>
      <View style={blockStyles.row}>
        <Text style={blockStyles.title}>{formatCents(purchase.amount)}</Text>
        <HrBadge tone={badge.tone}>{badge.text}</HrBadge>
      </View>
      <Text style={blockStyles.body}>{purchase.reason}</Text>
      <Text style={blockStyles.muted}>{purchaseCounts(purchase)}</Text>
      {canEdit && awaitsDelivery(purchase) && (
        <Text style={blockStyles.muted}>展开「采购与验收」，选择此笔采购办理入库。</Text>
      )}
      {!!purchase.remark && <Text style={blockStyles.muted}>{`审批意见：${purchase.remark}`}</Text>}
      <Text style={blockStyles.muted}>{`采购编号 ${purchase.id}`}</Text>
    </View>
  );
}
