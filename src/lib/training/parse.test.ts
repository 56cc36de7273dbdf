import { fieldImages, parseGrowth, parseRadar } from './parse';

const store = { stadiumId: 7, stadiumName: '城东店', businessName: '' };
const body = Object.entries({ Summary: ['稳', '快'], coach_photo: 'https://a/1', extra: 0 }).map(
  ([key, value]) => ({
    field_key: key,
    field_value: value,
  }),
);
const shown = (raw: object) =>
  parseGrowth({ body, ...raw }, store).fields.map(({ label, type, text }) => `${label} ${type} ${text}`);

test('fields follow the template; without one they are guessed from the body', () => {
  const fields = [{ fieldKey: 'NextGoal' }, { field_key: '' }, { field_key: 'extra', field_type: 'Rating' }];
  expect(shown({ growth_tpl: { fields } })).toEqual(['下次目标 textarea —', 'extra rating 0']);
  expect(shown({})).toEqual([
    '训练总结 textarea 稳、快',
    'coach_photo image https://a/1',
    'extra textarea 0',
  ]);
});

test.each([
  [' ["https://a/1", "ftp://a/2", "https://a/1"]', ['https://a/1']],
  ['[https://a/1', []],
  [[null, ' http://a/1 '], ['http://a/1']],
])('the pictures of %j', (value, links) => {
  expect(fieldImages(value)).toEqual(links);
});

test.each([
  [undefined, '{"Ability":120}', ['能力评估 100/100']],
  [[{ max: 0 }, { key: 'a', max: -3 }], { dimension1: 40, a: 5 }, ['dimension1 40/100', 'a 1/1']],
  [[{ key: 'a', name: '正手' }], '{a', ['正手 0/100']],
  [[], { a: 5 }, []],
])('the radar of %j with %j', (dimensions, value, expected) => {
  const scores = parseRadar({ radar_dimensions: dimensions }, value);
  expect(scores.map(({ label, score, max }) => `${label} ${score}/${max}`)).toEqual(expected);
});
