// It plays the model that words a notice: a frame for each category around the writer's points.

import type { HrNotice } from './publishing.ts';

const CLOSINGS: Record<HrNotice['category'], string> = {
  salary: '请及时核对，如有疑问请直接反馈给人事部。',
  promotion: '感谢各位的付出，也请大家继续支持相关同事的工作。',
  business: '请各门店认真落实，执行中遇到问题及时向直属上级反馈。',
  welfare: '感谢大家的辛勤付出，如有疑问请联系人事部。',
  temporary: '给大家带来的不便敬请谅解，请相互转告并提前做好安排。',
};

const NO_POINTS = ['时间：【请补充】', '地点：【请补充】', '具体安排：【请补充】'];

export function draftNotice(category: HrNotice['category'], title: string, points: string): string {
  const written = points
    .split(/[\n；;。]/)
    .map((point) => point.trim())
    .filter(Boolean);
  return [
    '各位同事：',
    `现将「${title}」有关事项通知如下：`,
    ...(written.length > 0 ? written : NO_POINTS).map((point, index) => `${index + 1}. ${point}。`),
    CLOSINGS[category],
  ].join('\n');
}
