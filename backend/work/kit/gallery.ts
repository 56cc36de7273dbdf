/*
 * Answers the gallery's calls with receipts computed from their id, so that the same id gives the
 * same receipt and no table is needed. What changes lives in module variables: notes by store, the
 * ids collected, and the cap that the lever sets. These last as long as the module stays loaded.
 */
import { CROWD, STORE } from '../../core/cast.ts';
import { refuse } from '../../core/refusal.ts';
import { stores } from '../../core/stores.ts';
import { listPage } from '../../http/paging.ts';
import { scopeOf } from '../../http/scope.ts';
import type { Levers, Routes } from '../../http/subject.ts';

const TITLES = ['球拍穿线', '场地灯光费', '储物柜月租', '运动饮料', '私教陪练', '发球机租用', '球拍租借'];

const notes = new Map<number, string>();
let mostReceipts = 5000;
const collected = new Set<number>();

const storeOf = (id: number) => (id % 3 === 0 ? STORE.haidian : STORE.chaoyang);

/**
 * Id 8 gives code SK0008, the second title and 1500 + 29,600 % 28,000 = 3100 cents. Every fourth
 * id starts unpaid and turns paid once collected.
 */
const receipt = (id: number) => ({
  id,
  code: `SK${String(id).padStart(4, '0')}`,
  title: TITLES[id % TITLES.length] ?? '',
  memberName: CROWD[id % CROWD.length]?.name,
  stadiumName: stores.need(storeOf(id)).name,
  cents: 1500 + ((id * 3700) % 28_000),
  paid: id % 4 !== 0 || collected.has(id),
});

/** Made-up records for the kits' gallery, so that its lists and forms meet real replies and real faults. */
export const galleryRoutes: Routes = {
  'GET /api/gallery/receipts'(call) {
    const scope = scopeOf(call);
    // The cap and the count apply before the filters, so fewer rows may remain: a count of 6
    // leaves 4 if the scope covers only 朝阳, as ids 3 and 6 belong to the other store.
    const wanted = Array.from(
      { length: Math.min(call.int('count', 25), mostReceipts) },
      (_, index) => index + 1,
    )
      .filter((id) => scope.covers(storeOf(id)))
      .map(receipt)
      .filter(({ title, paid }) => title.includes(call.text('keyword')) && !(paid && call.flag('unpaid')));
    return listPage(call, wanted, (row) => row);
  },
  'GET /api/gallery/receipts/:id': (call) => receipt(call.int('id')),
  'POST /api/gallery/receipts/:id/collect': (call) => void collected.add(call.int('id')),
  'GET /api/gallery/notes/:storeId': (call) => notes.get(call.int('storeId')) ?? '',
  'PUT /api/gallery/notes/:storeId'(call) {
    // A note of nothing but spaces is refused, so an existing note can't be blanked.
    notes.set(call.int('storeId'), call.text('note').trim() || refuse('请填写备注'));
  },
};

export const galleryLevers: Levers = {
  'gallery-receipts-vanish': {
    about: "The gallery's lists lose all receipts after the first `keep`.",
    example: { keep: 15 },
    pull(input) {
      // Only the list obeys this cap; a single receipt can still be read by its id.
      mostReceipts = input.int('keep');
    },
  },
};
