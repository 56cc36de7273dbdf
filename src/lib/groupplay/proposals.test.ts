/*
 * Checks that titles and tags leave out missing words and that presses wrap both ways.
 */
import { generateGroupPlayDraft } from './proposals';

// Press 6 wraps to the first template, -11 to the second.
test.each([
  ['不限', '', 0, '网球约局 诚邀球友', ['约球搭子', '欢乐局']],
  ['进阶', '星光球馆 ', 6, '@星光球馆 网球约局 进阶 诚邀球友', ['约球搭子', '进阶']],
  ['', '星光球馆', -1, '@星光球馆 网球欢乐局 新手友好', ['欢乐局', '新手友好']],
  ['进阶', '', -11, '网球局 进阶 三缺一速来', ['速来补位', '进阶']],
])('level "%s" at "%s", press %i: %s', (level, locationName, index, title, tags) => {
  expect(generateGroupPlayDraft({ sportName: '网球', level, locationName }, index)).toMatchObject({
    title,
    tags: ['网球', ...tags],
  });
});
