import { checkChangeForm, passwordUnmetRules, type ChangeDraft } from './passwordRules';

const GOOD = 'Abcdef1!';
const DRAFT: ChangeDraft = { way: 'old', oldPassword: 'before', code: '', password: GOOD, confirm: GOOD };

test.each<[Partial<ChangeDraft>, string | null]>([
  [{}, null],
  [{ oldPassword: '', password: '' }, '请填写旧密码'],
  [{ way: 'sms', code: '  ' }, '请输入验证码'],
  [{ password: '' }, '请填写新密码'],
  [{ password: 'abc' }, '新密码长度在 8 到 72 个字符'],
  [{ password: GOOD.padEnd(73, 'a') }, '新密码长度在 8 到 72 个字符'],
  [{ password: 'Abcdef1 ！' }, '新密码还需要包含特殊字符'],
  [{ confirm: '' }, '请再次确认新密码'],
  [{ oldPassword: GOOD, confirm: 'other' }, '两次密码必须一致'],
  [{ oldPassword: GOOD }, '新密码不能与旧密码相同'],
  [{ way: 'sms', code: '1234', oldPassword: GOOD }, null],
])('a change with %j: %s', (changes, fault) => expect(checkChangeForm({ ...DRAFT, ...changes })).toBe(fault));

test('exactly the 32 ASCII marks count as special', () => {
  const signs = Array.from({ length: 256 }, (_, code) => String.fromCharCode(code));
  const special = signs.filter((sign) => passwordUnmetRules(`Abcdef1${sign}`).length === 0);
  expect(special.join('')).toBe('!"#$%&\'()*+,-./:;<=>?@[\\]^_`{|}~');
});
