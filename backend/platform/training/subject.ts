import { stores, storesOf } from '../../core/stores.ts';
import type { Subject } from '../../http/subject.ts';

const ONLINE_CANCEL_HOURS = 24;

export const training: Subject = {
  routes: {
    'GET /v1/platform/schedule/stadium_settings': (call) => ({
      list: storesOf(stores.need(call.int('stadium_id')).businessId)
        .filter((store) => !store.closed)
        .map((store) => ({
          stadium_id: store.id,
          stadium_name: store.name,
          edu_setting: { online_cancel_time: ONLINE_CANCEL_HOURS },
        })),
    }),
  },
};
