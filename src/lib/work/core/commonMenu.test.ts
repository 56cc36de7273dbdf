import { dragTargetIndex, moveCommonKey, resolveCommonMenu, withHiddenKeys } from './commonMenu';
import { WORK_MENU } from './menuCatalogue';

const split = (keys: string) => keys.split(' ').filter(Boolean);
const only = (keys: string) => WORK_MENU.coach.filter(({ key }) => split(keys).includes(key));

it.each([
  ['the defaults while nothing is stored', null, 'trials salary schedules', 'schedules trials'],
  ['the first functions when no default is visible', null, 'salary support', 'salary support'],
  ['the stored order', ['salary', 'gone', 'trials'], 'trials salary', 'salary trials'],
  ['no defaults for an emptied list', [], 'trials', ''],
  ['no defaults for a list that is all hidden', ['salary'], 'trials', ''],
])('shows %s', (_, stored, visible, shown) => {
  expect(resolveCommonMenu(stored, only(visible), 'coach').map(({ key }) => key)).toEqual(split(shown));
});

it.each([
  ['salary trials', 'salary X trials Y'],
  ['salary', 'salary X Y'],
  ['', 'X Y'],
  ['trials salary growth', 'trials X salary Y growth'],
])('keeps hidden keys in their places when the rest becomes "%s"', (edited, stored) => {
  const visible = only('trials salary growth');
  expect(withHiddenKeys(split(edited), split('trials X salary Y'), visible)).toEqual(split(stored));
});

it('moves a key only between slots that exist', () => {
  const moved = (from: number, to: number) => moveCommonKey([...'abcd'], from, to).join('');
  expect([moved(0, 2), moved(3, 0), moved(2, 4), moved(0, -1)]).toEqual(['bcad', 'dabc', 'abcd', 'abcd']);
});

it('drops a dragged row into the nearest slot, half a row counting downward', () => {
  expect([22, -22, -23, 200].map((offset) => dragTargetIndex(1, offset, 44, 5))).toEqual([2, 1, 0, 4]);
});
