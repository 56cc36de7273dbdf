/*
 * Fills the stores with items and a history of movements, booked through the same functions that
 * the routes use. The stock rules therefore apply here too, and a line that takes more than is
 * there would be refused. Each item is created first, then its lines are replayed at their own
 * past times.
 */
import { BUSINESS, PEOPLE, STORE, type Person } from '../../../core/cast.ts';
import { staffOf } from '../../../core/staff.ts';
import { ITEM } from '../cast.ts';
import { on } from '../seedSteps.ts';
import { addItem, bookMovement, type Item, type Movement } from './stock.ts';

/**
 * The holder stays out where the movement concerns the stock alone.
 */
type Line = [daysAgo: number, action: Movement['action'], quantity: number, reason: string, holder?: Person];

const { coach, advisor, academic, manager, withPayslip, withNotices } = PEOPLE;

// prettier-ignore
const STOCK: [Omit<Item, 'businessId' | 'events'>, Line[]][] = [
  [{ id: ITEM.polo, storeId: STORE.chaoyang, category: 'uniform', name: '速干 Polo 衫', specification: 'L 码', unit: '件', returnable: true, minimum: 5 }, [
    [80, 'receive', 20, '换季统一采购'],
    [78, 'issue', 2, '换季发放', coach],
    [78, 'issue', 2, '换季发放', withPayslip],
    [12, 'issue', 2, '换季发放', advisor],
    [4, 'return', 1, '尺码偏大，退回一件', advisor],
  ]],
  [{ id: ITEM.balls, storeId: STORE.chaoyang, category: 'tennis', name: '训练用网球', specification: '60 个装', unit: '桶', returnable: false, minimum: 4 }, [
    [50, 'receive', 15, '季度采购'],
    [45, 'issue', 4, '小班课用球', coach],
    [10, 'consume', 3, '掉毛失压，已淘汰', coach],
    [6, 'issue', 2, '私教课用球', withPayslip],
    [1, 'count', 9, '例行盘点，账实相符'],
  ]],
  [{ id: ITEM.paper, storeId: STORE.chaoyang, category: 'office', name: '小票打印纸', specification: '58 毫米', unit: '卷', returnable: false, minimum: 10 }, [
    [60, 'receive', 40, '前台耗材补货'],
    [35, 'consume', 18, '前台日常使用'],
    [3, 'issue', 15, '前台领用', academic],
    [2, 'loss', 1, '受潮报废'],
  ]],
  [{ id: ITEM.seal, storeId: STORE.haidian, category: 'seal', name: '合同专用章', specification: '中关村店', unit: '枚', returnable: true, minimum: 0 }, [
    [85, 'receive', 1, '刻章备案后入库'],
    [9, 'issue', 1, '签订企业团课合同', manager],
    [8, 'return', 1, '用印完毕', manager],
  ]],
  [{ id: ITEM.jacket, storeId: STORE.wangjing, category: 'uniform', name: '运动外套', specification: 'M 码', unit: '件', returnable: true, minimum: 2 }, [
    [70, 'receive', 8, '换季统一采购'],
    [66, 'issue', 1, '换季发放', withNotices],
  ]],
];

export function seedItems(): void {
  const hr = staffOf(PEOPLE.hr);
  for (const [fields, lines] of STOCK) {
    // Created 90 days back, before the oldest line at 85 days, so no movement predates its item.
    const item = on(90, 10, () => addItem(hr, { ...fields, businessId: BUSINESS.chenguang }));
    // Lines must run from oldest to newest, because each one builds on the stock the last one
    // left. For the balls: 15 received, 4 issued leaves 11, the coach's 3 used up leave it at 11,
    // and 2 more issued leaves 9, which the count confirms.
    for (const [daysAgo, action, quantity, reason, holder] of lines) {
      on(daysAgo, 14.5, () =>
        bookMovement(item, hr, { action, quantity, reason, staff: holder && staffOf(holder) }),
      );
    }
  }
}
