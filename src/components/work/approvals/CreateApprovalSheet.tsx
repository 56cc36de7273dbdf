/*
 * Collects a new approval request and sends it. Everything entered sits in one `form` object that
 * changes through `edit`, and the chosen type decides which fields are drawn. Submitting validates
 * first, then sends through `useAction`, which reports back a confirmed, an unconfirmed or a
 * failed result. For payments and seals the sheet can also lead to the finance document page
 * instead.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button, Chip, Sheet, showAlert, spacing, TextField } from '@/components/ui';
import {
  ATTACHMENT_MAX_MB,
  ChipOptionGroup,
  FieldLabel,
  FilterRow,
  Hint,
  ImageAttachments,
  LinkChip,
  RangeField,
} from '@/components/work/kit';
import { clearSent } from '@/lib/load/clearSent';
import { useAction } from '@/lib/load/useAction';
import { useLatest } from '@/lib/load/useLatest';
import { usePaneNav } from '@/lib/navigation/pane';
import { APPROVAL_TYPE } from '@/lib/work/approvals/workApproval';
import {
  approvalBody,
  BLANK_ENTRIES,
  NEW_APPROVAL_FORM,
  TITLE_PLACEHOLDER,
  validateApproval,
  type ApprovalForm,
  type RaisedType,
} from '@/lib/work/approvals/workApprovalForm';
import type { Viewer } from '@/lib/work/approvals/workApprovalRules';
import { approvalTypes } from '@/lib/work/core/permissions';
import { financeDocAccess } from '@/lib/work/documents/rules';
import * as workbenchApi from '@/lib/work/facades/workbenchApi';
import { stadiumsInScope } from '@/lib/workSession/choice';
import { useWorkStore } from '@/lib/workSession/workStore';

interface CreateApprovalSheetProps {
  visible: boolean;
  viewer: Viewer;
  onClose: () => void;
  onCreated: () => void;
}

/**
 * Used both as the picker's limit and in the label above it, so the two stay equal.
 */
const MOST_ATTACHMENTS = 10;

/** What was entered is kept while the sheet is closed. */
export function CreateApprovalSheet({ visible, viewer, onClose, onCreated }: CreateApprovalSheetProps) {
  const nav = usePaneNav();
  // The types this viewer may raise. The same list draws the chips, corrects the selected type and
  // is checked again by `validateApproval`.
  const allowed: readonly RaisedType[] = approvalTypes(viewer.access, viewer.portal);
  const [form, setForm] = useState(NEW_APPROVAL_FORM);
  // Merges into the latest held form and not the one of this render, so two edits in a row do not
  // overwrite each other. Each call builds a new object, which the identity check in `isStill`
  // relies on.
  const edit = (changes: Partial<ApprovalForm>) => setForm((held) => ({ ...held, ...changes }));
  // Runs while rendering, so React renders again at once with the corrected type and a forbidden
  // one is not left selected. If 'payment' is held and `allowed` lacks it, the type becomes
  // 'leave' and the other entries stay. `allowed` has to contain 'leave', or the condition would
  // hold on every pass and the render would not settle.
  if (!allowed.includes(form.type)) edit({ type: 'leave' });
  const { type } = form;
  // Set by the image picker through `onBusy`. Submitting is disabled meanwhile, because the body
  // is built from `form.attachments` at the moment of the press and would miss an image still on
  // its way.
  const [uploading, setUploading] = useState(false);
  const { busy, run } = useAction(visible);
  // Compares by reference. `submit` passes the form it sent, so any edit made since then gives
  // false, even one that puts the same text back.
  const isStill = useLatest((sent: ApprovalForm) => sent === form);

  // A viewer without `access` is passed on as null. When no store is in scope the whole store
  // field is left out and `stadiumId` keeps its value.
  const stores = stadiumsInScope(
    useWorkStore((s) => s.stadiums),
    viewer.access ?? null,
  );
  const loadStadiums = useWorkStore((s) => s.loadStadiums);
  // Asks for the stores whenever the sheet becomes visible, not while it is mounted but hidden. A
  // failed load is swallowed because the store is an optional choice: the form stays usable with
  // the stores already held.
  useEffect(() => {
    if (visible) loadStadiums().catch(() => {});
  }, [visible, loadStadiums]);

  // Checks the form against the allowed types and stops with an alert at a fault, before any
  // request starts. The request, the identity check and the clearing all use the `form` of this
  // render, so they agree on what was sent.
  function submit() {
    const fault = validateApproval(form, allowed);
    if (fault) return void showAlert(fault);
    // Shared by the confirmed and the unconfirmed outcome: the parent is told first, then the
    // sheet closes.
    const showCreated = () => {
      onCreated();
      onClose();
    };
    // A confirmed success clears the sent entries before the sheet closes. An unconfirmed one
    // closes it without touching the form, so the entries are still there if the request turns out
    // not to have arrived. An error calls neither and leaves the sheet open with its entries.
    void run({
      request: () => workbenchApi.createApproval(approvalBody(form)),
      isStill: () => isStill(form),
      onDone() {
        setForm(clearSent(form, BLANK_ENTRIES));
        showCreated();
      },
      onUnconfirmed: showCreated,
      onError: '提交失败',
    });
  }

  // Closes the sheet before moving on, so it does not stay over the new page. `type` is 'payment'
  // or 'seal' here, since the link is drawn only while `hasDocument` is true.
  function startDocument() {
    onClose();
    nav.push(`/work/finance/document-new?kind=${type}`);
  }

  // The type is tested as well as the right to submit, so a leave request never offers the
  // document page, even to a viewer with that right.
  const hasDocument =
    (type === 'payment' || type === 'seal') && financeDocAccess(viewer.access, viewer.portal).submit;

  return (
    <Sheet
      visible={visible}
      placement="center"
      title="发起审批"
      maxHeightRatio={0.9}
      sending={busy}
      onClose={onClose}
      footer={
        <Button
          fullWidth
          title={uploading ? '附件上传中…' : '提交申请'}
          disabled={uploading}
          loading={busy}
          onPress={submit}
        />
      }
    >
      <View style={styles.form}>
        <FilterRow>
          {allowed.map((key) => (
            <Chip
              key={key}
              label={APPROVAL_TYPE[key]}
              selected={key === type}
              onPress={() => edit({ type: key })}
            />
          ))}
        </FilterRow>
        {hasDocument && (
          <FilterRow>
            <Hint>{`${type === 'payment' ? '付款、报销' : '用印'}请优先用「财务单据」提交。`}</Hint>
            <LinkChip label="去新建" onPress={startDocument} />
          </FilterRow>
        )}
        <TextField
          label="标题"
          placeholder={TITLE_PLACEHOLDER[type]}
          value={form.title}
          onChangeText={(title) => edit({ title })}
        />
        {type === 'payment' && (
          <TextField
            label="金额（元）"
            keyboardType="decimal-pad"
            value={form.amount}
            onChangeText={(amount) => edit({ amount })}
          />
        )}
        {type === 'leave' && (
          <RangeField
            time
            required
            label="请假时间"
            start={form.leaveStart}
            end={form.leaveEnd}
            disabled={busy}
            onChange={(leaveStart, leaveEnd) => edit({ leaveStart, leaveEnd })}
          />
        )}
        {stores.length > 0 && (
          <View style={styles.field}>
            <FieldLabel text="门店" />
            <ChipOptionGroup
              kind="stadium"
              searchPlaceholder="输入门店名称搜索"
              options={stores}
              selected={form.stadiumId === null ? [] : [form.stadiumId]}
              onPress={(stadiumId) => edit({ stadiumId })}
              before={
                <Chip
                  size="sm"
                  label="不指定"
                  selected={form.stadiumId === null}
                  onPress={() => edit({ stadiumId: null })}
                />
              }
            />
          </View>
        )}
        <TextField
          multiline
          label="说明"
          placeholder="用途、事由、附件说明…"
          maxLength={1000}
          value={form.content}
          onChangeText={(content) => edit({ content })}
        />
        <View style={styles.field}>
          <FieldLabel
            text={`附件（选填，最多 ${MOST_ATTACHMENTS} 张图片，单个不超过 ${ATTACHMENT_MAX_MB}MB）`}
          />
          <ImageAttachments
            urls={form.attachments}
            max={MOST_ATTACHMENTS}
            maxMb={ATTACHMENT_MAX_MB}
            disabled={busy}
            onChange={(attachments) => edit({ attachments })}
            onBusy={setUploading}
          />
        </View>
        <Hint lines={3}>
          付款、盖章、请假由超级管理员或店长审批，结果会推送通知。PDF 等其他格式的附件请在网页后台上传。
        </Hint>
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  form: { gap: spacing.md },
  field: { gap: spacing.sm },
});
