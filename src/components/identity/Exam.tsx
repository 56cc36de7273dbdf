/*
 * Renders the conduct exam as numbered questions with one choice each, and shows the result beside
 * the heading. The answers live with the parent: a press builds a new array, onChange passes it
 * up, and the score is worked out again from what comes back. Until the exam is complete the
 * heading shows the pass mark instead of a score.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Block, CheckRow, colors, radius, spacing, TextPill, textStyles } from '@/components/ui';
import {
  EXAM_PASS_SCORE,
  EXAM_QUESTIONS,
  isExamComplete,
  scoreExam,
  type ExamAnswers,
} from '@/lib/identity/exam';

export function Exam({
  answers,
  onChange,
}: {
  /**
   * The index is the question and the value is the index of the chosen option, so an unanswered
   * slot must hold something that is no option's index.
   */
  answers: ExamAnswers;
  onChange: (answers: ExamAnswers) => void;
}) {
  const { score, passed } = scoreExam(answers);
  // Copies the answers with one slot replaced: for [0, 2, 1], choose(1, 3) gives [0, 3, 1]. The
  // map runs over the existing slots, so the array needs one for each question from the start; a
  // choice beyond its end would be lost.
  const choose = (question: number, option: number) =>
    onChange(answers.map((given, index) => (index === question ? option : given)));
  return (
    <>
      <View style={styles.head}>
        <Text role="heading" style={textStyles.heading}>
          从业规范考核
        </Text>
        {isExamComplete(answers) ? (
          <TextPill
            text={`${score} 分 ${passed ? '已通过' : '未通过'}`}
            tint={passed ? colors.teal : colors.accent}
          />
        ) : (
          <Text style={textStyles.captionFaint}>{`满分 100，≥${EXAM_PASS_SCORE} 分可提交`}</Text>
        )}
      </View>
      {EXAM_QUESTIONS.map(({ title, options }, question) => (
        <Block key={title} title={`${question + 1}. ${title}`}>
          <View>
            {options.map((label, option) => (
              <CheckRow
                key={label}
                radio
                label={label}
                checked={answers[question] === option}
                onPress={() => choose(question, option)}
                style={[styles.option, answers[question] === option && styles.chosen]}
              />
            ))}
          </View>
        </Block>
      ))}
    </>
  );
}

const styles = StyleSheet.create({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: spacing.sm,
  },
  option: { minHeight: 44, padding: 6, borderRadius: radius.sm },
  chosen: { backgroundColor: colors.primarySoft },
});
