import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View, type ScrollViewInstance } from 'react-native';

import { Button, Sheet } from '@/components/ui';
import { blockStyles, HrFeedback } from '@/components/work/kit';
import { forThisPlace } from '@/lib/http/workSender';
import { unlessChanged } from '@/lib/load/unlessChanged';
import { useAction } from '@/lib/load/useAction';
import { useReport } from '@/lib/load/useReport';
import * as salesApi from '@/lib/work/facades/salesApi';
import { salaryParamsApi } from '@/lib/work/payroll/api';
import {
  canSalaryParams,
  chosenMetric,
  newParamDraft,
  paramBody,
  paramBodyOver,
  paramDraftOf,
  paramLine,
  validateParam,
  type ParamDraft,
} from '@/lib/work/payroll/params';
import { getRegions } from '@/lib/workSession/api';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

import { MessageLine } from './MessageLine';
import { payrollStyles } from './payrollStyles';
import { SalaryParamFields } from './SalaryParamFields';

async function loadOptions() {
  const [regions, projects] = await Promise.all([getRegions(), salesApi.projectTypes()]);
  return { regions, projects };
}

/** The values that salary templates refer to, over one form for a new or an edited one. It is open while mounted. */
export function SalaryParams({ onClose }: { onClose(): void }) {
  const access = useWorkStore((state) => state.access);
  const [draft, setDraft] = useState(() => newParamDraft());
  const message = useReport([draft]);
  const body = useRef<ScrollViewInstance>(null);
  const action = useAction();
  const { editing, type } = draft;

  const enabled = canSalaryParams(access, 'view');
  const list = useWorkQuery(salaryParamsApi.list, [], { cached: true, enabled });
  const metrics = useWorkQuery(salaryParamsApi.metrics, [type], { cached: true, enabled });
  const options = useWorkQuery(loadOptions, [], { cached: true, enabled });
  const knownMetrics = metrics.data ?? [];

  useEffect(() => {
    if (editing) body.current?.scrollToEnd();
  }, [editing]);

  const reset = () => setDraft(newParamDraft(type));

  const change = (changes: Partial<ParamDraft>) => setDraft((held) => ({ ...held, ...changes }));

  function save() {
    const fault = validateParam(draft, knownMetrics);
    message.say(fault ?? '');
    if (fault) return;
    const body = paramBody(draft, knownMetrics);
    void action.run({
      async request() {
        if (!editing) return salaryParamsApi.create(body);
        const now =
          (await forThisPlace(salaryParamsApi.list())).find(({ id }) => id === editing.id) ?? editing;
        return salaryParamsApi.update(editing.id, paramBodyOver(now, editing, body));
      },
      onDone() {
        setDraft(unlessChanged(draft, newParamDraft(type)));
        message.say('已保存，模板引用此参数时将按计薪月份自动取数');
      },
      onError: (error) => message.fail(error, '保存失败'),
      reload: list.reload,
    });
  }

  const hasMetric = !metrics.loading && !metrics.error && !!chosenMetric(draft, knownMetrics);
  const canSave =
    !!draft.name.trim() && !options.loading && !options.error && (draft.source !== 'system' || hasMetric);

  return (
    <Sheet
      visible
      placement="center"
      maxHeightRatio={0.92}
      title="模板数值管理"
      bodyRef={body}
      footer={message.text ? <MessageLine text={message.text} /> : undefined}
      onClose={onClose}
    >
      {enabled ? (
        <View style={payrollStyles.stack}>
          <Text style={blockStyles.muted}>销售、教练按本人业务取数；店长按管理门店汇总。金额单位为分。</Text>
          {list.loading && <Text style={blockStyles.muted}>正在加载参数…</Text>}
          {[list, metrics, options].map(
            ({ error, reload }, index) =>
              !!error && (
                <View key={index} style={payrollStyles.stack}>
                  <HrFeedback error={error} />
                  <Button title="重试" variant="outline" size="sm" onPress={reload} />
                </View>
              ),
          )}
          {list.data?.length === 0 && !list.error && <Text style={blockStyles.muted}>暂无模板数值</Text>}
          {list.data?.map((param) => (
            <View key={param.id} style={blockStyles.row}>
              <Text style={[blockStyles.body, payrollStyles.column]}>{paramLine(param)}</Text>
              {canSalaryParams(access, 'edit') && (
                <Button
                  title="编辑"
                  accessibilityLabel={`编辑${param.name}`}
                  variant="outline"
                  size="sm"
                  disabled={action.busy}
                  onPress={() => setDraft(paramDraftOf(param))}
                />
              )}
            </View>
          ))}
          {canSalaryParams(access, editing ? 'edit' : 'create') && (
            <View style={[blockStyles.divider, payrollStyles.stack, action.busy && styles.locked]}>
              <SalaryParamFields draft={draft} metrics={knownMetrics} {...options.data} onChange={change} />
              <Button title="保存参数" loading={action.busy} disabled={!canSave} onPress={save} />
              {editing && <Button title="取消编辑" variant="ghost" onPress={reset} />}
            </View>
          )}
        </View>
      ) : (
        <Text style={blockStyles.muted}>没有模板数值查看权限</Text>
      )}
    </Sheet>
  );
}

const styles = StyleSheet.create({
  locked: { pointerEvents: 'none' },
});
