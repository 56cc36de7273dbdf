/*
 * Checks how contracts are sorted and counted, and the note below each, on raw replies run through
 * parseMyContract.
 */
import { myContractNote, parseMyContract, pendingContractCount, sortMyContracts } from './myContracts';

const SIGNED_AT = '2024-05-31T10:00:00';

test('pending contracts come first, and one that only waits for the seal is not counted', () => {
  // The ids are the array positions. Contracts 1 and 3 are pending and move ahead in their old
  // order; contract 3 already has the staff member's signature, so only contract 1 is counted.
  const contracts = [
    { status: 2 },
    { status: 1 },
    { status: 3 },
    { status: 1, customerSignedAt: SIGNED_AT },
  ].map((raw, id) => parseMyContract({ id, ...raw }));
  expect(sortMyContracts(contracts).map(({ id }) => id)).toEqual([1, 3, 0, 2]);
  expect([pendingContractCount(contracts), pendingContractCount()]).toEqual([1, 0]);
});

test.each([
  [{ status: 1 }, ''],
  [{ status: 1, customerSignedAt: SIGNED_AT }, '本人已签署，等公司盖章确认'],
  [{ status: 2, customerSignedAt: SIGNED_AT }, '本人已于 2024年5月31日 10:00 签署，等公司盖章确认'],
  [{ status: 3 }, '合同已作废'],
  [{ status: 3, voidReason: '条款有误' }, '合同已作废：条款有误'],
])('the note under %j', (raw, note) => expect(myContractNote(parseMyContract(raw))).toBe(note));
