/*
 * Creates a phone extension or edits an existing one with the same form. Whether there is an id
 * decides which right is asked for, whether a row is loaded and which request a save makes. The id
 * comes from the route or, after a create, from the server's answer. User changes are kept apart
 * from the loaded values, so an update can lay them over a freshly read row.
 */
import { useState } from 'react';

import { Button, ErrorLine, showAlert } from '@/components/ui';
import { ExtensionFields } from '@/components/work/calls/ExtensionFields';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { QueryState, WorkflowDenied, WorkScreen } from '@/components/work/kit';
import { forThisPlace } from '@/lib/http/workSender';
import { useAction } from '@/lib/load/useAction';
import { useEdits } from '@/lib/load/useEdits';
import { useReport } from '@/lib/load/useReport';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import {
  emptyExtensionForm,
  extensionBody,
  extensionFormFromRow,
  validateExtensionForm,
  type ExtensionFormContext,
} from '@/lib/work/calls/forms';
import { findExtension } from '@/lib/work/calls/lookups';
import { useCallActor } from '@/lib/work/calls/rights';
import { canManageExtension } from '@/lib/work/calls/rules';
import { useCallStaff } from '@/lib/work/calls/useCallStaff';
import * as cccApi from '@/lib/work/facades/cccApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

const NO_EXTENSION = '分机不存在';

/**
 * A route without a usable id is valid here and means a new extension. The key remounts the editor
 * when the id changes, so edits for one extension never carry over to another.
 */
export default function CallExtensionEditScreen() {
  const id = routeId(useScreenParams().id);
  return (
    <RightsScope>
      <Editor key={id} openedId={id} />
    </RightsScope>
  );
}

/** After adding an extension, the form stays open to edit it. */
function Editor({ openedId }: { openedId: number | null }) {
  const [addedId, setAddedId] = useState<number | null>(null);
  // The route's id comes first. Opened without one, id starts as null; if the create returns 31,
  // id becomes 31, the right asked for changes from create to edit, and the row query is switched
  // on.
  const id = openedId ?? addedId;
  const editing = id !== null;
  const actor = useCallActor(editing ? 'editExtension' : 'createExtension');
  const storeStadiumId = useWorkStore((s) => (s.portal === 'store' ? s.stadiumId : null));

  // The provider is not known before the row loads, so this first check passes null. It keeps the
  // queries below from running for users without the right.
  const enabled = canManageExtension(null, actor);
  const hosts = useWorkQuery(cccApi.callNumbers, [], { enabled, cached: true });
  const staff = useCallStaff(enabled);
  const query = useWorkQuery(findExtension, [id, NO_EXTENSION], { enabled: enabled && editing });
  const saved = query.data;

  // This tests the opened id, not the current one. An opened extension has no base until its row
  // arrives, so the query state is shown instead of blank fields, while a just-created one keeps
  // its form on screen during the first read.
  const blank = openedId ? null : emptyExtensionForm();
  const [form, change, edits] = useEdits(saved ? extensionFormFromRow(saved) : blank);
  const error = useReport([edits]);
  const { busy, run } = useAction();

  // The provider follows the number picked in the form, so the validation context changes as soon
  // as another number is chosen. The saved row's provider fills in while the number list is
  // loading or lacks that number.
  const provider =
    hosts.data?.find((host) => host.id === form?.numberId)?.provider ?? saved?.provider ?? null;
  const context: ExtensionFormContext = { provider, editing, storeStadiumId };

  function save() {
    if (!form) return;
    const fault = validateExtensionForm(form, context);
    // The result is reported before it is tested, so a form that now passes also replaces the
    // message from the last attempt.
    error.say(fault);
    if (fault) return;
    void run({
      async request() {
        // Storing the new id is what turns the next press into an update; without it, a second
        // press would create another extension.
        if (!editing) return setAddedId((await cccApi.createExtension(extensionBody(form, context))).id);
        // The row is read again and only the user's edits are laid over it. If a colleague changed
        // the status while this user was typing a remark, the body carries the new status and the
        // new remark. Spreading in the other order would drop the edits.
        const now = extensionFormFromRow(await forThisPlace(findExtension(id, NO_EXTENSION)));
        await cccApi.updateExtension(id, extensionBody({ ...now, ...edits }, context));
      },
      onMade: () => void showAlert('操作成功'),
      onError: (failure) => error.fail(failure, '保存失败，请稍后重试'),
      reload: query.reload,
    });
  }

  const title = editing ? '编辑分机号码' : '新增分机号码';
  // The right is checked again now that the row's provider may be known, since the answer can
  // differ by provider. While the row is loading this is the same check as the first one.
  if (!canManageExtension(saved?.provider ?? null, actor)) {
    return <WorkflowDenied title={title} />;
  }

  return (
    <WorkScreen
      title={addedId ? '修改分机号码' : title}
      footer={
        <>
          {/* Shown beside the button, since below a long list of users it would be out of sight. */}
          <ErrorLine text={error.text} />
          <Button title="确定" fullWidth disabled={!form} loading={busy} onPress={save} />
        </>
      }
    >
      {form ? (
        <ExtensionFields
          form={form}
          context={context}
          change={change}
          hosts={hosts.data ?? []}
          hostsError={hosts.error}
          saved={saved}
          staff={staff}
        />
      ) : (
        <QueryState query={query} />
      )}
    </WorkScreen>
  );
}
