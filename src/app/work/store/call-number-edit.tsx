/*
 * Edits a host number's remark, store, default user and status. The loaded row becomes the form's
 * base, and the user's changes are kept apart as edits. A save validates the form as shown, reads
 * the row again, lays the edits over the fresh values and sends the result. Success leads back to
 * where the user came from, with the detail screen as the fallback.
 */
import { StyleSheet } from 'react-native';

import { Button, Card, ErrorLine, showAlert, spacing } from '@/components/ui';
import { DefaultUserRow, StoreRow } from '@/components/work/calls/LineFields';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { FormInput } from '@/components/work/kit/formFields';
import { ChoiceRow, QueryState, WorkScreen } from '@/components/work/kit';
import { forThisPlace } from '@/lib/http/workSender';
import { useAction } from '@/lib/load/useAction';
import { useEdits } from '@/lib/load/useEdits';
import { useReport } from '@/lib/load/useReport';
import { goBackOr } from '@/lib/navigation/goBack';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import { numberBody, numberFormFromRow, validateNumberForm } from '@/lib/work/calls/forms';
import { TEL_STATUS_OPTIONS } from '@/lib/work/calls/labels';
import { findCallNumber } from '@/lib/work/calls/lookups';
import { useCallStaff } from '@/lib/work/calls/useCallStaff';
import * as cccApi from '@/lib/work/facades/cccApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

const TITLE = '编辑主机号码';

/**
 * Without a usable id nothing is rendered inside the scope, since this screen has no mode for
 * adding a number. The key gives each number its own editor, so edits cannot move to another one.
 */
export default function CallNumberEditScreen() {
  const id = routeId(useScreenParams().id);
  return <RightsScope>{id !== null && <Editor key={id} id={id} />}</RightsScope>;
}

function Editor({ id }: { id: number }) {
  const query = useWorkQuery(findCallNumber, [id]);
  const staff = useCallStaff();
  // There is no form until the row has loaded. That keeps the save button disabled and shows the
  // query state in place of the fields.
  const [form, change, edits] = useEdits(query.data && numberFormFromRow(query.data));
  const error = useReport([edits]);
  const { busy, run } = useAction();

  function save() {
    if (!form) return;
    // Validation looks at the merged form the user sees, not at the row that is read again during
    // the save.
    const fault = validateNumberForm(form);
    error.say(fault);
    if (fault) return;
    void run({
      async request() {
        // The second read keeps a save from undoing someone else's change. If the remark was
        // "front" on opening, the user types "desk" and the status is changed elsewhere meanwhile,
        // the body holds "desk" and the new status. The edits must be spread last, or the fresh
        // row would overwrite them.
        const now = numberFormFromRow(await forThisPlace(findCallNumber(id)));
        await cccApi.updateCallNumber(id, numberBody({ ...now, ...edits }));
      },
      onMade: () => void showAlert('操作成功'),
      onDone: () => goBackOr(`/work/store/call-number-detail?id=${id}`),
      // A failed save is reported on the same line as a validation fault, with a general text as
      // the fallback.
      onError: (failure) => error.fail(failure, '保存失败，请稍后重试'),
    });
  }

  return (
    <WorkScreen
      title={TITLE}
      footer={<Button title="确定" fullWidth disabled={!form} loading={busy} onPress={save} />}
    >
      {form ? (
        <Card padded style={styles.card}>
          <FormInput
            label="备注 *"
            placeholder="请输入备注"
            maxLength={200}
            value={form.telRemark}
            onChangeText={(telRemark) => change({ telRemark })}
          />
          <StoreRow value={form.stadiumId} onChange={(stadiumId) => change({ stadiumId })} />
          <DefaultUserRow
            staff={staff}
            required
            value={form.userId}
            onChange={(userId) => change({ userId })}
          />
          <ChoiceRow
            label="状态"
            required
            options={TEL_STATUS_OPTIONS}
            value={form.telStatus}
            onChange={(telStatus) => change({ telStatus })}
          />
        </Card>
      ) : (
        <QueryState query={query} />
      )}
      <ErrorLine text={error.text} />
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.sm },
});
