import { CROWD } from '../../core/cast.ts';
import { refuse } from '../../core/refusal.ts';
import { MerchantPage } from '../../http/paging.ts';
import type { Levers, Routes } from '../../http/subject.ts';

const TITLES = ['球拍穿线', '场地灯光费', '储物柜月租', '运动饮料', '私教陪练', '发球机租用', '球拍租借'];

const notes = new Map<number, string>();
let mostReceipts = 5000;

const receipt = (index: number) => ({
  id: index + 1,
  title: TITLES[index % TITLES.length] ?? '',
  memberName: CROWD[index % CROWD.length]?.name,
  cents: 1500 + ((index * 3700) % 28_000),
  paid: index % 4 !== 3,
});

/** Made-up records for the kits' gallery, so that its lists and forms meet real replies and real faults. */
export const galleryRoutes: Routes = {
  'GET /api/gallery/receipts'(call) {
    const all = Array.from({ length: Math.min(call.int('count'), mostReceipts) }, (_, index) =>
      receipt(index),
    );
    const wanted = all.filter(
      ({ title, paid }) => title.includes(call.text('keyword')) && !(paid && call.flag('unpaid')),
    );
    return new MerchantPage(call, wanted);
  },
  'GET /api/gallery/notes/:storeId': (call) => notes.get(call.int('storeId')) ?? '',
  'PUT /api/gallery/notes/:storeId'(call) {
    notes.set(call.int('storeId'), call.text('note').trim() || refuse('请填写备注'));
  },
};

export const galleryLevers: Levers = {
  'gallery-receipts-vanish': {
    about: "The gallery's lists lose all receipts after the first `keep`.",
    example: { keep: 15 },
    pull(input) {
      mostReceipts = input.int('keep');
    },
  },
};
