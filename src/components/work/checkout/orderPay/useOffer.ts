/*
 * Keeps a draft of the offer on top of the one stored on the order, and sends it to the server on
 * request. The draft starts from the order, and after a successful send reload fetches the order
 * again. Its key joins the stored offer with the discount right, so a change of either drops the
 * edits.
 */
import { useState } from 'react';

import {
  draftDiscount,
  holdsOffer,
  isOfferDirty,
  offerDraftOf,
  offerKey,
  type OfferDraft,
} from '@/lib/work/checkout/offers';
import { applyCoupon, applyDiscount, loadCoupons } from '@/lib/work/checkout/orderPay';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import type { Desk } from './useDesk';

export type Offer = ReturnType<typeof useOffer>;

/** The offer that staff are editing. It follows the order whenever the order's own offer changes. */
export function useOffer({ kind, order, may, enabled, run, reload }: Desk) {
  const coupons = useWorkQuery(loadCoupons, [kind, order.id], { enabled });

  // The mode depends on the rights, which may arrive after the order.
  const key = `${offerKey(order)} ${may.discount}`;
  const [edited, setEdited] = useState<{ key: string; draft: OfferDraft } | null>(null);
  // Setting state during render makes React render again at once. The key test stops it from
  // looping, and the next line already ignores the outdated draft in this pass.
  if (edited && edited.key !== key) setEdited(null);
  const draft = edited?.key === key ? edited.draft : offerDraftOf(order, may.discount);
  const edit = (fields: Partial<OfferDraft>) => setEdited({ key, draft: { ...draft, ...fields } });

  const send = (request: () => Promise<unknown>) =>
    run({ request, onDone: reload, failure: '优惠没有应用成功' });

  return {
    draft,
    coupons,
    dirty: isOfferDirty(draft, order),
    edit,
    // Turning the offer on changes the draft alone. Turning it off also removes a stored offer at
    // once: a coupon by sending null, a discount by sending 0.
    toggleOffer(on: boolean) {
      edit({ on });
      if (on || !holdsOffer(order)) return;
      void send(() =>
        order.couponId ? applyCoupon(kind, order.id, null) : applyDiscount(kind, order.id, 0),
      );
    },
    apply: () =>
      send(() =>
        draft.mode === 'coupon'
          ? applyCoupon(kind, order.id, draft.couponId)
          : applyDiscount(kind, order.id, draftDiscount(draft, order) ?? 0),
      ),
  };
}
