/*
 * Checks the course description in both directions, the course form built on it, and the store
 * limit on changes. The form cases share one course with a formatted description and override
 * single fields.
 */
import { detailToText, textToDetail } from './courseDetail';
import { courseBody, courseFormFromRow, validateCourseForm, type CourseForm } from './courseForm';
import { courseWritable } from './rules';
import { normalizeCourseRow } from './types';

// '&amp;lt;' must read as '&lt;' and not as '<', which holds because &amp; is decoded last. In '1
// < 2' a space follows the sign, so it is no tag, and <pre> is not mistaken for a paragraph.
test.each([
  ['<p class="a">一</p> <P><br/></P><p>a &amp;lt; b<br>二</p>', '一\n\na &lt; b\n二'],
  ['1 < 2&nbsp;&quot;', '1 < 2 "'],
  ['<p>一<b>二</b></p>', null],
  ['<pre>一</p>', null],
  ['<p><img src="a"></p>', null],
])('the description %j is edited as %j', (stored, lines) => {
  expect(detailToText(stored)).toBe(lines);
});

test('typed lines read back as they were typed, and are never markup', () => {
  // \r\n and the lone \r each end a line, so an empty line lies between the two texts and is
  // stored as a paragraph with <br>.
  const stored = textToDetail(' <script>&lt;\r\n\r二 ');
  expect(stored).toBe('<p>&lt;script&gt;&amp;lt;</p><p><br></p><p>二</p>');
  expect(detailToText(stored)).toBe('<script>&lt;\n\n二');
});

/**
 * The heading tag in the description makes the form treat it as not editable.
 */
const course = normalizeCourseRow({
  name: '少儿网球',
  stadiumIds: [3],
  courseCount: 8,
  consumeCount: '1.00',
  coachCount: '1.00',
  price: 12_050,
  image: 'old.png',
  detail: '<h3>排过版</h3>',
});
const form = courseFormFromRow(course);

// Six one-letter images are one over the limit. With both the type and the price missing, the type
// is reported, as its check comes first.
test.each<[Partial<CourseForm>, string | null]>([
  [{ sequence: '-3', minUseCount: '', price: '0' }, null],
  [{ name: ' 网 ' }, '课程名称不能少于2个字'],
  [{ sequence: '1.5' }, '显示顺序请填写整数'],
  [{ courseCount: '0' }, '开课人数请填写大于 0 的整数'],
  [{ isPrivate: null, price: '' }, '请选择开课类型'],
  [{ minUseCount: '9' }, '最小开课人数不能超过开课人数'],
  [{ consumeCount: '1.255' }, '课时消耗请填写正确数值'],
  [{ experiencePrice: '1,000' }, '体验价格请填写正确金额'],
  [{ images: [...'abcdef'] }, '课程图片最多 5 张'],
])('%j: %s', (fields, fault) => {
  expect(validateCourseForm({ ...form, ...fields })).toBe(fault);
});

test('a change leaves out a formatted description and the stores', () => {
  const sent = courseBody({ ...form, consumeCount: '01.50' }, { withStadiums: false });
  expect(sent).toMatchObject({ price: 12_050, consumeCount: '1.5', courseMinute: 60 });
  // toMatchObject ignores extra keys, so the absence of these two is checked separately.
  expect(['detail', 'stadiumIds'].filter((field) => field in sent)).toEqual([]);
});

// With the limit 3 and 5, store 7 rules out the second course, and a course without stores is
// refused too. Without a limit even that one may be changed.
test('staff of some stores may change only a course that stays within them', () => {
  expect([[3, 5], [3, 7], []].map((stores) => courseWritable(stores, [3, 5]))).toEqual([true, false, false]);
  expect(courseWritable([], undefined)).toBe(true);
});
