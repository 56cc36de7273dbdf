import { useState } from 'react';

import { Button, ErrorLine, showAlert } from '@/components/ui';
import { ExtensionFields } from '@/components/work/calls/ExtensionFields';
import { QueryState, WorkflowDenied, WorkflowScope, WorkScreen } from '@/components/work/kit';
import { useAction } from '@/lib/load/useAction';
import { useReport } from '@/lib/load/useReport';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import {
  emptyExtensionForm,
  extensionBody,
  extensionFormFromRow,
  validateExtensionForm,
  type ExtensionForm,
  type ExtensionFormContext,
} from '@/lib/work/calls/forms';
import { findExtension } from '@/lib/work/calls/lookups';
import { useCallActor } from '@/lib/work/calls/rights';
import { canManageExtension } from '@/lib/work/calls/rules';
import { useCallStaff } from '@/lib/work/calls/useCallStaff';
import * as cccApi from '@/lib/work/facades/cccApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

export default function CallExtensionEditScreen() {
  const id = routeId(useScreenParams().id);
  return (
    <WorkflowScope>
      <Editor key={id} openedId={id} />
    </WorkflowScope>
  );
}

/** After adding an extension, the form stays open to edit it. */
function Editor({ openedId }: { openedId: number | null }) {
  const [addedId, setAddedId] = useState<number | null>(null);
  const id = openedId ?? addedId;
  const editing = id !== null;
  const actor = useCallActor(editing ? 'editExtension' : 'createExtension');
  const rightsKnown = useWorkStore((s) => !!s.access);
  const storeStadiumId = useWorkStore((s) => (s.portal === 'store' ? s.stadiumId : null));

  const enabled = canManageExtension(null, actor);
  const hosts = useWorkQuery(cccApi.callNumbers, [], { enabled, cached: true });
  const staff = useCallStaff(enabled);
  const query = useWorkQuery(findExtension, [id, '分机不存在'], { enabled: enabled && editing });
  const saved = query.data;

  const [form, setForm] = useState(() => (editing ? null : emptyExtensionForm()));
  const error = useReport([form]);
  const { busy, run } = useAction();
  if (!form && saved) setForm(extensionFormFromRow(saved));

  const provider =
    hosts.data?.find((host) => host.id === form?.numberId)?.provider ?? saved?.provider ?? null;
  const context: ExtensionFormContext = { provider, editing, storeStadiumId };

  const change = (fields: Partial<ExtensionForm>) => setForm((draft) => draft && { ...draft, ...fields });

  function save() {
    if (!form) return;
    const fault = validateExtensionForm(form, context);
    error.say(fault);
    if (fault) return;
    const body = extensionBody(form, context);
    void run({
      async request() {
        if (editing) await cccApi.updateExtension(id, body);
        else setAddedId((await cccApi.createExtension(body)).id);
      },
      onMade: () => void showAlert('操作成功'),
      onError: (failure) => error.fail(failure, '保存失败，请稍后重试'),
    });
  }

  const title = editing ? '编辑分机号码' : '新增分机号码';
  if (rightsKnown && !canManageExtension(saved?.provider ?? null, actor)) {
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
