/*
 * Answers questions about a motion report without any language model, by looking for words in the
 * question. `answerAbout` gathers what the report offers, then tries its patterns from specific to
 * general, and the first match wins, so their order is part of the behaviour.
 */
import { ASPECTS } from './aspects.ts';
import { marksOf, overallOf, reportsOf, type Analysis, type Mark } from './records.ts';
import { cameraAdvice, faultsOf, segmentOf, strengthsOf, summaryOf } from './report.ts';
import { filmingTips } from './sports.ts';

const numbered = (lines: string[]) => lines.map((line, n) => `${n + 1}. ${line}`).join('\n');

/**
 * A mark among the report's faults gets the problem, its effect and a drill; any other gets its
 * score and the goal.
 */
function explain(mark: Mark, marks: Mark[]): string {
  const { label, praise, issue, drill } = ASPECTS[mark.key];
  const head = `「${label}」这次是 ${mark.score} 分。`;
  return faultsOf(marks).includes(mark)
    ? `${head}${issue.detail}${issue.impact}\n${issue.tip}可以练「${drill.title}」：${drill.detail}`
    : `${head}它不是眼下的主要问题，目标是：${praise}。`;
}

function compare(analysis: Analysis, overall: number): string {
  const reports = reportsOf(analysis.person);
  // For the first report the index is −1, which gives undefined and leads to the text about a
  // starting point.
  const before = reports[reports.indexOf(analysis) - 1];
  return before
    ? `上一次是 ${overallOf(marksOf(before))} 分，这次是 ${overall} 分。每一项的变化可以在成长档案里看。`
    : `这是第一份报告，${overall} 分就是起点。过一两周用同样的机位再拍一段，就能对比了。`;
}

/** Answers from the report alone, by the question's words. Empty when it has nothing on the matter. */
export function answerAbout(analysis: Analysis, question: string): string {
  const marks = marksOf(analysis);
  const faults = faultsOf(marks);
  // The first two characters of a label are enough to name it.
  const named = marks.find(({ key }) => question.includes(ASPECTS[key].label.slice(0, 2)));
  const drills = faults.map(({ key }) => `${ASPECTS[key].drill.title}：${ASPECTS[key].drill.detail}`);
  const level = segmentOf(analysis).insight?.level;
  // A shot that the sport has and the question names, but that no verdict covers.
  const unseen = Object.entries(analysis.sport.shots).find(
    ([shot, label]) =>
      question.includes(label) && !analysis.verdicts.some((verdict) => verdict.shot === shot),
  )?.[1];

  if (named) return explain(named, marks);
  if (unseen) return `这份报告里没有${unseen}。单独拍一段${unseen}再分析，就能看到它的评分。`;
  // Stands before the drills, so a question with both 练 and 疼 is told to stop rather than to
  // practise.
  if (/疼|痛|伤/.test(question)) return '画面判断不了伤情。已经疼了就先停练，请医生或康复师看一看。';
  if (/视频|机位|镜头|怎么拍/.test(question)) {
    return `${cameraAdvice(analysis)}另外：\n${numbered(filmingTips(analysis.sport))}`;
  }
  if (/练/.test(question)) return `按这份报告，隔天练一次，每次十来分钟：\n${numbered(drills)}`;
  if (/改|弱|差|问题/.test(question) && faults[0]) return `先改分数最低的一项。${explain(faults[0], marks)}`;
  if (/进步|上次|上一次|对比/.test(question)) return compare(analysis, overallOf(marks));
  if (/优点|亮点|好的|最好/.test(question)) return `做得最好的两点：\n${numbered(strengthsOf(marks))}`;
  // Without a level for this report the question falls through to the later patterns.
  if (level && /比赛|级|高吗|水平/.test(question)) {
    return `综合 ${overallOf(marks)} 分，大约在「${level.label}」${level.range && `（${level.range}）`}。单次分析只供参考，比赛级别以赛事的评定为准。`;
  }
  if (/订|约|报名/.test(question)) return '这里只聊这份报告。订场、约课和找局，问底部中间的 Ralvo 助手就行。';
  // 分 occurs in many questions, so this comes late: one that also says 上次 has already got the
  // comparison.
  if (/分|怎么样|总体/.test(question)) return `综合 ${overallOf(marks)} 分。${summaryOf(marks)}`;
  return '';
}
