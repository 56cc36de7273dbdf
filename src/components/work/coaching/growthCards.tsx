import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import {
  Block,
  Button,
  Card,
  colors,
  HIT_SLOP_SMALL,
  Icon,
  Pressable,
  showAlert,
  spacing,
  TextAction,
  TextField,
  textStyles,
} from '@/components/ui';
import { VoiceRecorder } from '@/components/voice/VoiceRecorder';
import { Pill, useToday } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import {
  growthPill,
  isProse,
  lessonLine,
  NOTE_PROMPTS,
  NOTES_MAX,
  readingText,
  studentOf,
} from '@/lib/work/coaching/growth';
import type { GrowthRecord } from '@/lib/work/coaching/types';
import type { GrowthEditor } from '@/lib/work/coaching/useGrowthEditor';
import { planHref } from '@/lib/work/plans/links';

import { FieldInput } from './FieldInput';

interface CardProps {
  record: GrowthRecord;
  editor: GrowthEditor;
}

export function InfoCard({ record }: { record: GrowthRecord }) {
  const today = useToday();
  return (
    <Card padded role="group" aria-label="反馈信息" style={styles.card}>
      <View style={styles.line}>
        <Text style={[textStyles.title, styles.fill]}>{studentOf(record)}</Text>
        <Pill {...growthPill(record)} />
      </View>
      <View style={styles.line}>
        <Text style={[textStyles.captionMuted, styles.fill]}>{lessonLine(record, today)}</Text>
        {record.scheduleId !== 0 && (
          <TextAction label="本节课程" onPress={() => router.push(planHref('coach', record.scheduleId))} />
        )}
      </View>
      <Text style={textStyles.captionMuted}>
        {joined([`模板：${record.templateName || '—'}`, readingText(record)])}
      </Text>
    </Card>
  );
}

/** Keeps its notes while the record is published, in case it is withdrawn again. */
export function NotesCard({ record, editor }: CardProps) {
  const [notes, setNotes] = useState('');
  if (!editor.editable) return null;
  return (
    <Block title="按这些要点说说本节课" style={styles.card}>
      <Text style={styles.prompts}>
        {NOTE_PROMPTS.map((prompt, index) => `${index + 1}. ${prompt}`).join('\n')}
      </Text>
      <TextField
        multiline
        accessibilityLabel="课堂笔记"
        placeholder="例如：今天练习正手击球，能在提醒后完成转体；比上次击球更稳定，下一步继续练习击球点。"
        maxLength={NOTES_MAX}
        value={notes}
        onChangeText={setNotes}
        style={styles.notes}
      />
      <View style={styles.line}>
        <VoiceRecorder
          textOnly
          label="按住 说话"
          onSendText={(spoken) => setNotes((held) => joined([held, spoken], '\n').slice(0, NOTES_MAX))}
          onError={(message) => void showAlert('语音识别失败', message)}
        />
        {record.templateEnableAi && (
          <Button
            size="sm"
            title={editor.composing ? '整理中…' : 'AI 辅助填写'}
            disabled={editor.composing}
            onPress={() => editor.compose(notes)}
          />
        )}
      </View>
      <Text style={textStyles.captionFaint}>
        {record.templateEnableAi
          ? 'AI 整理后请核对事实再保存、发布。'
          : '本课程未启用 AI 辅助，可参考笔记填写下方反馈。'}
      </Text>
    </Block>
  );
}

export function FieldsCard({ record, editor }: CardProps) {
  const { editable, polishing } = editor;
  if (record.templateFields.length === 0) return <Text style={textStyles.detailFaint}>模板没有字段</Text>;
  return (
    <Card padded style={styles.fields}>
      {record.templateFields.map((field) => (
        <View key={field.fieldKey} role="group" aria-label={field.fieldLabel} style={styles.field}>
          <View style={styles.line}>
            <Text style={[textStyles.label, styles.fill]}>
              {field.fieldLabel}
              {field.required && <Text style={textStyles.error}> *</Text>}
            </Text>
            {editable && record.templateEnableAi && isProse(field) && (
              <Pressable
                role="button"
                hitSlop={HIT_SLOP_SMALL}
                disabled={polishing !== null}
                onPress={() => editor.polish(field.fieldKey)}
                style={[styles.polish, polishing !== null && styles.waiting]}
              >
                <Icon name="sparkles" size={13} color={colors.primary} />
                <Text style={textStyles.link}>{polishing === field.fieldKey ? '润色中…' : 'AI 润色'}</Text>
              </Pressable>
            )}
          </View>
          {!!field.helpText && <Text style={textStyles.captionFaint}>{field.helpText}</Text>}
          <FieldInput
            field={field}
            value={editor.values[field.fieldKey]}
            // Locked while the AI writes, since anything typed then would be lost.
            readOnly={!editable || editor.moving || editor.composing || polishing === field.fieldKey}
            onChange={(value) => editor.change({ [field.fieldKey]: value })}
          />
        </View>
      ))}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.sm },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  fill: { flex: 1 },
  prompts: { ...textStyles.captionMuted, lineHeight: 20 },
  notes: { minHeight: 96 },
  fields: { gap: spacing.lg },
  field: { gap: 6 },
  polish: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  waiting: { opacity: 0.5 },
});
