/*
 * Shows one daily report in a sheet, as a form for those who may edit and as plain text for the
 * rest. The form state lives in `useRecordEditor`: fields pass their changes to `edit`, and the
 * platform blocks are changed and removed by their position in the list. Saving turns the whole
 * form into one payload and one request. A saved block can also ask the editor for its change
 * history, which the sheet receives beside the form.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, colors, IconButton, radius, spacing, TextField, textStyles } from '@/components/ui';
import { Section, type NamedOption } from '@/components/work/kit';
import { pad2 } from '@/lib/format/time';
import * as operationsApi from '@/lib/work/facades/operationsApi';
import { chosenId, DAILY_FIELDS, operationsToday, SOURCE_NAME } from '@/lib/work/operations/fields';
import {
  emptyPlatformForm,
  MOST_PLATFORMS,
  newReportForm,
  operationsReportPayload,
  removePlatform,
  reportToForm,
  type PlatformForm,
} from '@/lib/work/operations/reportForm';
import { platformLine, revisionLines } from '@/lib/work/operations/rules';
import type { OperationsReport } from '@/lib/work/operations/types';
import { useRecordEditor, type RecordEditor } from '@/lib/work/operations/useRecordEditor';

import { ChannelChoice } from './ChannelChoice';
import { EditorSheet, type EditorProps } from './EditorSheet';
import { FigureFields } from './FigureFields';
import { OperationsReportBody } from './OperationsReportBody';

export function OperationsReportEditor(props: EditorProps & { report: OperationsReport | null }) {
  const { report, options, canEdit, onClose, reload } = props;
  // The lazy initializer runs once per mount, so a new report keeps the date and key it was opened
  // with, even if the sheet stays open past midnight.
  const [opened] = useState(() => (report ? reportToForm(report) : newReportForm(operationsToday())));
  // A report may have no key yet: the one that was drawn for it stays.
  const record = report ? { ...reportToForm(report), groupKey: opened.groupKey } : opened;
  // The record is rebuilt from the `report` prop on each render, so after a reload the editor is
  // handed the newly loaded values.
  const editor = useRecordEditor(record, onClose, reload);
  const { form, edit } = editor;
  const { platforms } = form;
  const editable = !editor.saving;

  // Copies only the block at `index` and lays the changes over it; with index 1 of three blocks,
  // blocks 0 and 2 pass through as they are. `edit` takes top-level form fields, so it needs the
  // whole new list.
  const editBlock = (index: number, changes: Partial<PlatformForm>) =>
    edit({
      platforms: platforms.map((block, place) => (place === index ? { ...block, ...changes } : block)),
    });
  // Made anew on each render, so it sends the form as it stands now. The source name depends on
  // whether an existing report was opened or a new one is being entered.
  const request = () =>
    operationsApi.saveReport(
      operationsReportPayload(form),
      report ? SOURCE_NAME.report : SOURCE_NAME.entered,
    );

  // Without edit rights no `save` is passed, and the body appears only for an existing report. A
  // new block joins at the end until MOST_PLATFORMS is reached. The remove handler is withheld
  // while a single block is left, so the list can't be emptied here.
  return (
    <EditorSheet
      title={`${report ? '日报' : '每日工作'} · ${form.date}`}
      maxHeightRatio={0.9}
      editor={editor}
      save={canEdit ? { title: `保存（${platforms.length} 个平台）`, request } : undefined}
      history={editor.history && <BlockHistory {...editor.history} />}
      onClose={onClose}
    >
      {!canEdit && report && <OperationsReportBody report={report} />}
      {canEdit && (
        <>
          <TextField
            multiline
            label="工作明细进度（必填）"
            maxLength={2000}
            editable={editable}
            value={form.note}
            onChangeText={(note) => edit({ note })}
          />
          <TextField
            multiline
            label="疑难待解决"
            maxLength={2000}
            editable={editable}
            value={form.issues}
            onChangeText={(issues) => edit({ issues })}
          />
          <TextField
            multiline
            label="内容链接（每行一个）"
            autoCapitalize="none"
            editable={editable}
            value={form.evidence}
            onChangeText={(evidence) => edit({ evidence })}
          />
          <Section title="平台数据" hint="每个平台一块，数字选填">
            {platforms.map((block, index) => (
              <PlatformBlock
                key={block.id ?? `new ${index}`}
                block={block}
                position={index + 1}
                channels={options.channels}
                editor={editor}
                onChange={(changes) => editBlock(index, changes)}
                onRemove={platforms.length > 1 ? () => edit(removePlatform(form, index)) : undefined}
              />
            ))}
            <Button
              title="＋ 添加平台"
              variant="soft"
              disabled={!editable || platforms.length >= MOST_PLATFORMS}
              onPress={() => edit({ platforms: [...platforms, emptyPlatformForm()] })}
            />
          </Section>
        </>
      )}
    </EditorSheet>
  );
}

interface PlatformBlockProps {
  block: PlatformForm;
  /**
   * Counts from 1 and serves only the texts and labels; the handlers already know their index.
   */
  position: number;
  channels: readonly NamedOption[];
  editor: RecordEditor;
  /**
   * Takes just the changed fields, which the parent merges into this block.
   */
  onChange: (changes: Partial<PlatformForm>) => void;
  /**
   * Absent for the only block left, which hides the remove button.
   */
  onRemove?: () => void;
}

/**
 * A block with an `id` is already saved: its channel and account can't change, so the account is
 * plain text, and its history can be opened. A block without one offers the channel choice
 * instead. The figures can be edited in both cases unless a save is running.
 */
function PlatformBlock({ block, position, channels, editor, onChange, onRemove }: PlatformBlockProps) {
  const { id, account } = block;
  // All blocks share one editor, so the loading id is compared with the block's own and only the
  // button that was pressed shows progress.
  const { saving, historyLoadingOf, showHistory } = editor;
  // A channel that isn't among the options gives an empty name, and the head then shows the prompt
  // to choose one.
  const channelName = channels.find((channel) => channel.id === chosenId(block.channelId))?.name ?? '';
  return (
    <View role="group" aria-label={`第 ${position} 个平台`} style={styles.block}>
      <View style={styles.head}>
        <Text style={textStyles.link}>{pad2(position)}</Text>
        <Text numberOfLines={1} style={styles.channel}>
          {channelName || '选择渠道'}
        </Text>
        {!!id && (
          <Button
            title="变更记录"
            variant="ghost"
            size="sm"
            loading={historyLoadingOf === id}
            onPress={() => showHistory(id, `${channelName} ${account}`)}
          />
        )}
        {onRemove && (
          <IconButton
            icon="trash-outline"
            size={18}
            color={colors.inkSecondary}
            label={`去掉第 ${position} 个平台`}
            disabled={saving}
            onPress={onRemove}
            style={styles.remove}
          />
        )}
      </View>
      {id ? (
        <Text style={textStyles.captionMuted}>{`账号：${account}（已保存的平台不能改渠道和账号）`}</Text>
      ) : (
        <ChannelChoice channels={channels} value={block} disabled={saving} onChange={onChange} />
      )}
      <FigureFields
        fields={DAILY_FIELDS}
        values={block}
        placeholder="未填"
        editable={!saving}
        onChange={(key, text) => onChange({ [key]: text })}
      />
    </View>
  );
}

/**
 * NonNullable, because the caller renders this only when there is a history. Each entry carries
 * its own platform data, worded by `platformLine` just as in the read-only body.
 */
function BlockHistory({ title, entries }: NonNullable<RecordEditor['history']>) {
  return (
    <>
      <Text style={textStyles.subtitle}>{`${title} · 变更记录`}</Text>
      {entries.map((entry) => (
        <View key={entry.id} style={styles.entry}>
          <Text style={textStyles.captionMuted}>{revisionLines(entry).join(' · ')}</Text>
          <Text style={textStyles.detail}>{platformLine(entry.data)}</Text>
        </View>
      ))}
    </>
  );
}

const styles = StyleSheet.create({
  block: {
    gap: spacing.sm,
    padding: spacing.md,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  channel: { ...textStyles.subtitle, flex: 1 },
  remove: { width: 28, height: 32 },
  entry: { gap: 2 },
});
