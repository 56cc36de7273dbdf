import {
  applicationBody,
  BLANK_APPLICATION,
  validateApplication,
  type ApplicationDraft,
} from './application';
import { EXAM_QUESTIONS } from './exam';
import { BLANK_MERCHANT, validateMerchantStep } from './merchant';
import type { RoleKey } from './roles';

const withWrong = (count: number) =>
  EXAM_QUESTIONS.map(({ answer }, n) => (n < count ? (answer + 1) % 3 : answer));

const filled: ApplicationDraft = {
  ...BLANK_APPLICATION,
  realName: '林晓雨',
  idNumber: '11010519990101000x',
  teachingStyles: ['耐心细致'],
  price: '0.5',
  platform: ' 视频号 ',
  followers: '10000',
  video: 'https://a/v',
  certs: ['https://a/c'],
  answers: withWrong(1),
  pledged: true,
};

test.each<[RoleKey, Partial<ApplicationDraft>, string | undefined]>([
  ['coach', {}, undefined],
  ['coach', { realName: ' ', idNumber: '1' }, '请填写真实姓名'],
  ['coach', { idNumber: '1'.repeat(17) }, '请填写正确的身份证号'],
  ['coach', { certs: [] }, '请上传资质证书'],
  ['caddie', { certs: [], teachingStyles: [], idNumber: '1'.repeat(15) }, undefined],
  ['caddie', { video: '' }, '请上传服务视频'],
  ['talent', { video: '' }, undefined],
  ['talent', { followers: '9999' }, '达人入驻需至少 1 万粉丝'],
  ['talent', { price: '0.001' }, '请填写合作报价'],
  ['coach', { answers: withWrong(2), pledged: false }, '当前 60 分，需达到 80 分才能提交，请重新作答。'],
])('a %s with %j meets %s', (role, fields, fault) => {
  expect(validateApplication(role, { ...filled, ...fields })?.[1]).toBe(fault);
});

test("a talent's reach leads the introduction, and nothing of a coach is sent", () => {
  expect(applicationBody('talent', { ...filled, link: 'a.cn', intro: '你好 ' })).toMatchObject({
    self_intro: '达人资料：主要平台 视频号，粉丝 10000。主页链接：a.cn。你好',
    ntrp_level: 0,
    teaching_styles: '',
    skill_tags: '',
    price_per_hour: 50,
  });
});

test.each([
  ['12345', false],
  [' 123456 ', true],
  ['123-456', false],
])("a merchant's phone %j passes: %s", (phone, passes) => {
  const draft = { ...BLANK_MERCHANT, venueName: '星耀', contactName: '陈', phone };
  expect(validateMerchantStep(0, draft) === null).toBe(passes);
});
