import { ReplyError } from './refusal';
import { sendOnce, watchList } from './sendOnce';

const leave = (id: number) => ({ id, title: '事假一天' });

test.each([
  ['its reply was lost', new ReplyError('请求失败', 502, false), [leave(1), leave(2)], leave(2)],
  ['it failed, though an equal one stands', new ReplyError('请求失败', 502, false), [leave(1)], undefined],
  ['it was refused', new ReplyError('不能重复申请', 400, true), [leave(1), leave(2)], undefined],
])('an addition is told from an equal earlier one when %s', async (_when, failure, after, found) => {
  const list = jest
    .fn()
    .mockResolvedValue(after)
    .mockResolvedValueOnce([leave(1)]);
  const findNew = await watchList<ReturnType<typeof leave>>(list);
  const sent = sendOnce(Promise.reject(failure), () => findNew(({ title }) => title === '事假一天'));
  await (found ? expect(sent).resolves.toEqual(found) : expect(sent).rejects.toBe(failure));
});
