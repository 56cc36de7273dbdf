/*
 * Runs a self-assessment questionnaire: it loads the questions, gathers one option for each, and
 * submits the list of answers. The picks live in a single map keyed by question index, and the
 * answer list, the progress line and the ticked rows are all worked out from that map on every
 * render. The submit button stays disabled until progress is complete and the pledge is ticked. A
 * successful submit shows the result text and leaves through `goBackOr`.
 */
import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';

import { LevelCard } from '@/components/rank/LevelCard';
import {
  AppHeader,
  BottomBar,
  Button,
  Card,
  CheckRow,
  colors,
  LoadFace,
  radius,
  Screen,
  showAlert,
  spacing,
  textStyles,
} from '@/components/ui';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { goBackOr } from '@/lib/navigation/goBack';
import { getLevelSurvey, submitLevelSurvey } from '@/lib/rank/levelApi';
import { LEVEL_STAGE_TEXT, levelAssessed, recordLine, UNRATED } from '@/lib/rank/levels';
import { optionText, resultText, surveyProgress, UNANSWERED } from '@/lib/rank/survey';
import { useMyLevel } from '@/lib/rank/useMyLevel';
import { requireAuth } from '@/lib/session/authStore';

export default function LevelSurveyScreen() {
  const survey = useLoad(getLevelSurvey, [], { fallbackError: '问卷加载失败' });
  // Loaded apart from the survey, so the questions don't wait for it. While it is empty the level
  // card is simply left out.
  const stats = useMyLevel().data;
  // Maps question index to option position, both counted from zero. An untouched question has no
  // key, and picking again overwrites the same key, so a question never holds two answers.
  const [chosen, setChosen] = useState<Record<number, number>>({});
  const [pledged, setPledged] = useState(false);
  // Turns the sparse map into a full list in question order: with three questions and picks `{0:
  // 2, 2: 1}` it gives `[2, UNANSWERED, 1]`. `??` matters here, since `||` would treat the first
  // option, position 0, as no answer. Before the survey arrives the list is empty.
  const answers = survey.data?.questions.map((_, index) => chosen[index] ?? UNANSWERED) ?? [];
  const progress = surveyProgress(answers);
  const action = useAction();

  function submit() {
    // When this check fails nothing is sent, and the picks and the pledge stay in state for
    // another try.
    if (!requireAuth()) return;
    void action.run({
      request: () => submitLevelSurvey(answers),
      announces: levelAssessed,
      onMade: (result) => showAlert('自评完成', resultText(result), [{ text: '知道了' }]),
      onDone: () => goBackOr('/tournament/board'),
      onError: '提交失败',
    });
  }

  return (
    <Screen
      scroll
      header={<AppHeader title="技术自测定级" back />}
      footer={
        survey.data && (
          <BottomBar row>
            <Text style={styles.progress}>{progress.line}</Text>
            <Button
              title="提交自评"
              loadingTitle="提交中…"
              loading={action.busy}
              disabled={!progress.complete || !pledged}
              onPress={submit}
            />
          </BottomBar>
        )
      }
    >
      <LoadFace load={survey}>
        {({ tip, questions, notes, confirmText }) => (
          <>
            {stats && (
              <LevelCard
                level={stats.level}
                line={recordLine(LEVEL_STAGE_TEXT[stats.levelStage] ?? UNRATED, stats)}
              />
            )}
            {!!tip && (
              <Card flat padded style={styles.tip}>
                <Text style={styles.tipText}>{tip}</Text>
              </Card>
            )}
            {questions.map(({ title, options }, index) => (
              <Question
                key={title}
                title={`${index + 1}. ${title}`}
                options={options}
                answer={answers[index]}
                onAnswer={(answer) => setChosen({ ...chosen, [index]: answer })}
              />
            ))}
            <Card padded style={styles.card}>
              <Text role="heading" style={textStyles.title}>
                重要说明
              </Text>
              {notes.map((note, index) => (
                <Text key={note} style={textStyles.detailMuted}>{`${index + 1}. ${note}`}</Text>
              ))}
              <CheckRow label={confirmText} checked={pledged} onPress={() => setPledged(!pledged)} />
            </Card>
          </>
        )}
      </LoadFace>
    </Screen>
  );
}

interface QuestionProps {
  title: string;
  options: string[];
  answer: number | undefined;
  onAnswer: (answer: number) => void;
}

/**
 * Holds no state: the parent passes the answer down and gets back the position of the pressed
 * option, not its text. The option texts double as React keys, so they must differ within one
 * question.
 */
function Question({ title, options, answer, onAnswer }: QuestionProps) {
  return (
    <Card padded role="radiogroup" aria-label={title} style={styles.card}>
      <Text style={textStyles.title}>{title}</Text>
      {options.map((option, position) => (
        <CheckRow
          key={option}
          radio
          label={optionText(option, position)}
          checked={position === answer}
          onPress={() => onAnswer(position)}
          style={[styles.option, position === answer && styles.chosen]}
        />
      ))}
    </Card>
  );
}

const styles = StyleSheet.create({
  progress: { ...textStyles.detailMuted, flex: 1 },
  tip: { backgroundColor: colors.primarySoft },
  tipText: { ...textStyles.detail, color: colors.primary },
  card: { gap: spacing.sm },
  option: { padding: spacing.md, borderRadius: radius.md, backgroundColor: colors.bg },
  chosen: { backgroundColor: colors.primarySoft },
});
