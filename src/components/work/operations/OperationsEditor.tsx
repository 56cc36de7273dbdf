/*
 * Edits or shows one monthly target, depending on canEdit, with its change history on request. A
 * row means an existing target and null a new one, which decides the starting form, which inputs
 * are locked and which call saves it. The form's state, saving and history live in
 * useRecordEditor; the inputs send it partial edits, and the shared sheet calls its save with the
 * request built here. Viewers and history entries use the same read-only details.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, Segmented, spacing, TextField, textStyles } from '@/components/ui';
import { ChipOptionGroup, FieldLabel, Hint, HrMonth } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import * as operationsApi from '@/lib/work/facades/operationsApi';
import { monthTitle } from '@/lib/work/kit/monthText';
import {
  chosenId,
  operationsToday,
  reject,
  SOURCE_NAME,
  TARGET_FIELDS,
  UNITS,
} from '@/lib/work/operations/fields';
import { revisionLines, unitLabel } from '@/lib/work/operations/rules';
import { accessibleStadiums } from '@/lib/work/operations/stadiumSelection';
import { newTargetForm, operationsPayload, targetToForm } from '@/lib/work/operations/targetForm';
import type { OperationsRevision, OperationsTarget } from '@/lib/work/operations/types';
import { useRecordEditor } from '@/lib/work/operations/useRecordEditor';
import { useHqStadiumIds } from '@/lib/workSession/useWorkScope';
import { useWorkStore } from '@/lib/workSession/workStore';

import { ChannelChoice } from './ChannelChoice';
import { EditorSheet, type EditorProps } from './EditorSheet';
import { FigureCells } from './FigureCells';
import { FigureFields } from './FigureFields';

/** A channel's monthly target. Once saved, it keeps its month, store, channel and account. */
export function OperationsEditor({
  row,
  options,
  canEdit,
  onClose,
  reload,
}: EditorProps & { row: OperationsTarget | null }) {
  const onlyStoreId = useWorkStore((s) => s.hqStadiumId);
  // The stores on offer are those of the options that the current scope allows. The same list
  // feeds the chips and the check before saving.
  const stores = accessibleStadiums(options.campuses, useHqStadiumIds() ?? undefined);
  // Built once in the state's initialiser, so later renders hand the editor the same blank form
  // and not a new one each time.
  const [blank] = useState(() => newTargetForm(operationsToday(), onlyStoreId));
  const editor = useRecordEditor(row ? targetToForm(row) : blank, onClose, reload);
  const { form, edit, saving, history, historyLoadingOf } = editor;
  // Two locks differ here: figures and texts are locked only while saving, but month, store,
  // channel and account also whenever a row exists. The unit switch takes no disabled flag, so its
  // handler checks editable itself and ignores taps during a save.
  const editable = !saving;
  const isFixed = !!row || saving;
  // The form stores a full day, and only its month matters: "2025-06-01" gives "2025-06". Picking
  // July writes back "2025-07-01", so the date always has a day part.
  const month = form.date.slice(0, 7);

  // Handed to the editor's save, which runs it when the button is pressed.
  function request() {
    // Both the store and the channel must be among those offered now. This is checked for existing
    // rows too, although their chips are locked, because a stored store or channel may not be in
    // the current lists.
    const isOffered =
      stores.some(({ id }) => id === chosenId(form.stadiumId)) &&
      options.channels.some(({ id }) => id === chosenId(form.channelId));
    if (!isOffered) reject('请选择当前范围内的渠道及目标门店');
    const body = operationsPayload('target', form);
    // An existing row is saved together with the revision it was loaded with, so the request says
    // which state the edit was based on. A new target has no revision and is added.
    return row
      ? operationsApi.saveRecord(body, row.revision, SOURCE_NAME.target)
      : operationsApi.addRecord(body);
  }

  // Without canEdit no save is passed, so the sheet has no button and the inputs give way to the
  // read-only details. The history button depends only on the row, so viewers have it as well,
  // while a new target has nothing to look up.
  return (
    <EditorSheet
      title="月度目标"
      editor={editor}
      save={canEdit ? { title: '保存目标', request } : undefined}
      history={history?.entries.map((entry) => (
        <Revision key={entry.id} entry={entry} />
      ))}
      onClose={onClose}
    >
      {canEdit && (
        <>
          <View style={styles.block}>
            <FieldLabel text="目标月份" />
            {isFixed ? (
              <Text style={textStyles.subtitle}>{monthTitle(month)}</Text>
            ) : (
              <HrMonth value={month} onChange={(next) => edit({ date: `${next}-01` })} />
            )}
          </View>
          <View style={styles.block}>
            <FieldLabel text="门店" />
            <ChipOptionGroup
              kind={row ? 'other' : 'stadium'}
              options={stores}
              selected={[chosenId(form.stadiumId)]}
              disabled={isFixed}
              searchPlaceholder="输入门店名称搜索"
              emptyText="当前范围内没有可选门店"
              onPress={(id) => edit({ stadiumId: String(id) })}
            />
          </View>
          <ChannelChoice channels={options.channels} value={form} disabled={isFixed} onChange={edit} />
          <FigureFields
            fields={TARGET_FIELDS}
            values={form}
            placeholder="未设"
            editable={editable}
            onChange={(key, text) => edit({ [key]: text })}
          />
          <View style={styles.block}>
            <FieldLabel text="新客业绩目标单位" />
            <Segmented<string>
              options={UNITS}
              value={form.newCustomerUnit}
              onChange={(newCustomerUnit) => editable && edit({ newCustomerUnit })}
            />
          </View>
          <TextField
            multiline
            label="目标定义（必填）"
            maxLength={1000}
            editable={editable}
            value={form.definition}
            onChangeText={(definition) => edit({ definition })}
          />
          <TextField
            multiline
            label="备注"
            maxLength={2000}
            editable={editable}
            value={form.note}
            onChangeText={(note) => edit({ note })}
          />
        </>
      )}
      {!canEdit && row && <OperationsDetails data={row.data} />}
      <Hint>
        {canEdit ? '完成进度由系统按渠道统计，不用填。' : '月度目标由运营负责人设置，这里只能查看。'}
      </Hint>
      {row && (
        <Button
          title="查看变更记录"
          variant="soft"
          size="sm"
          loading={historyLoadingOf !== null}
          disabled={saving}
          onPress={() => editor.showHistory(row.id)}
        />
      )}
    </EditorSheet>
  );
}

/**
 * An entry's first line names the version and its second the origin; below them stands the whole
 * target as that entry holds it, not just the differences.
 */
function Revision({ entry }: { entry: OperationsRevision }) {
  const [version, origin] = revisionLines(entry);
  return (
    <View style={styles.block}>
      <Text style={textStyles.label}>{version}</Text>
      <Text style={textStyles.captionFaint}>{origin}</Text>
      <OperationsDetails data={entry.data} />
    </View>
  );
}

function OperationsDetails({ data }: { data: OperationsTarget['data'] }) {
  // Uses the same field list as the inputs, so a field added there appears in both places. A
  // figure without a value is shown as a dash.
  const cells = TARGET_FIELDS.map(({ key, label }) => ({
    label,
    text: formatNumber(data[key], { empty: '—' }),
  }));
  // A plain helper and not a component, called while rendering, so that the definition, note and
  // issues share one selectable style.
  const paragraph = (text: string) => (
    <Text selectable style={textStyles.detailMuted}>
      {text}
    </Text>
  );
  // The note and the issues are left out when empty, the latter along with their heading. The unit
  // and definition are joined into one paragraph that is always shown.
  return (
    <View style={styles.block}>
      <FigureCells cells={cells} />
      {paragraph(`新客目标单位：${joined([unitLabel(data.newCustomerUnit), data.definition])}`)}
      {!!data.note && paragraph(data.note)}
      {!!data.issues && <FieldLabel text="疑难待解决" />}
      {!!data.issues && paragraph(data.issues)}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: spacing.sm },
});
