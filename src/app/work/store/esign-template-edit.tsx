/*
 * Edits the settings of a contract template, while its rich text body can only be viewed. Edits
 * are kept apart from the loaded row, and the form shown is the two combined. On save the form is
 * validated, the template is read again and just the edits are laid over that fresh copy before it
 * is sent. Validation and request errors share one message area below the fields.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { Button, Card, showAlert, spacing } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { FormInput } from '@/components/work/kit/formFields';
import { EsignContentSheet } from '@/components/work/esign/EsignContentSheet';
import {
  ChoiceRow,
  Hint,
  HrFeedback,
  OptionPickRow,
  PickRow,
  QueryState,
  WorkflowDenied,
  WorkScreen,
} from '@/components/work/kit';
import { forThisPlace } from '@/lib/http/workSender';
import { useAction } from '@/lib/load/useAction';
import { useEdits } from '@/lib/load/useEdits';
import { useReport } from '@/lib/load/useReport';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import {
  canEditEsignTemplate,
  ESIGN_CHOICES,
  ESIGN_ORDER_TYPES,
  esignShowSignOptions,
  esignTemplateBody,
  esignTemplateFormFromRow,
  isStaffTemplate,
  validateEsignTemplateForm,
  type EsignSwitch,
} from '@/lib/work/esign/templates';
import { useTemplateEditor } from '@/lib/work/esign/useTemplateEditor';
import * as esignWorkApi from '@/lib/work/facades/esignWorkApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

const TITLE = '编辑电子合同模版';

export default function EsignTemplateEditScreen() {
  // An unusable id becomes 0, so Editor is mounted in either case and takes a plain number.
  const id = routeId(useScreenParams().id) ?? 0;
  return (
    <RightsScope>
      <Editor id={id} />
    </RightsScope>
  );
}

function Editor({ id }: { id: number }) {
  const editor = useTemplateEditor();
  const query = useWorkQuery(esignWorkApi.template, [id], { enabled: editor.hasPermission });
  const template = query.data;
  // The form is undefined until the template arrives, which is why the save button is disabled and
  // the body shows the query state until then. The edits hold what the user changed and are what
  // save merges.
  const [form, change, edits] = useEdits(template && esignTemplateFormFromRow(template));
  const error = useReport([edits]);
  const [reading, setReading] = useState(false);
  const { busy, run } = useAction();

  // Permission for this particular template can be judged only once it has loaded. The check sits
  // below the hooks so that returning early doesn't change their order.
  if (template && !canEditEsignTemplate(template, editor)) return <WorkflowDenied title={TITLE} />;
  // Staff templates have no order type to choose: the field is hidden, and the flag is also passed
  // to esignTemplateBody so the request is built to match.
  const staff = !!template && isStaffTemplate(template);

  function save() {
    if (!form) return;
    const fault = validateEsignTemplateForm(form);
    // Called before the return even when there is no fault, so a message from an earlier attempt
    // doesn't stay on screen.
    error.say(fault);
    if (fault) return;
    void run({
      async request() {
        // Starting from the current row keeps settings saved by someone else meanwhile. If another
        // user switched status and this one edited only the name, both survive; sending the whole
        // form would put the old status back.
        const now = esignTemplateFormFromRow(await forThisPlace(esignWorkApi.template(id)));
        await esignWorkApi.updateTemplate(id, esignTemplateBody({ ...now, ...edits }, { staff }));
      },
      onMade: () => void showAlert('操作成功'),
      onError: (failure) => error.fail(failure, '保存失败，请稍后重试'),
      reload: query.reload,
    });
  }

  // Supplies value and onChange for one switch, so each ChoiceRow needs just its field key. The
  // computed key makes bound('needSign') write { needSign: code } into the edits and leave the
  // other fields alone.
  const bound = (key: EsignSwitch) => ({
    value: form?.[key],
    onChange: (code: number) => change({ [key]: code }),
  });

  // The confirm and auto-generate rows depend on the form as it stands now, not on the saved
  // template, so they appear or vanish as the user changes the choices above.
  return (
    <WorkScreen
      title={TITLE}
      footer={<Button title="确定" fullWidth disabled={!form} loading={busy} onPress={save} />}
    >
      {form ? (
        <>
          <Card padded style={styles.fields}>
            <FormInput
              label="模板名称 *"
              placeholder="请输入模板名称"
              maxLength={100}
              value={form.name}
              onChangeText={(name) => change({ name })}
            />
            {!staff && (
              <OptionPickRow
                label="订单类型"
                title="订单类型（合同适用哪些订单）"
                options={ESIGN_ORDER_TYPES}
                value={form.orderType}
                onChange={(orderType) => change({ orderType })}
              />
            )}
            <FormInput
              multiline
              label="合同摘要"
              placeholder="合同摘要是合同的简要说明，用于合同列表展示"
              maxLength={500}
              value={form.summary}
              onChangeText={(summary) => change({ summary })}
            />
            <ChoiceRow required label="需要签名" options={ESIGN_CHOICES.need} {...bound('needSign')} />
            <ChoiceRow required label="需要登录" options={ESIGN_CHOICES.need} {...bound('needLogin')} />
            {esignShowSignOptions(form) && (
              <>
                <ChoiceRow required label="需要确认" options={ESIGN_CHOICES.need} {...bound('needConfirm')} />
                <ChoiceRow
                  required
                  label="自动生成"
                  options={ESIGN_CHOICES.yesNo}
                  {...bound('autoGenerate')}
                />
              </>
            )}
            <ChoiceRow label="是否默认" options={ESIGN_CHOICES.isDefault} {...bound('isDefault')} />
            <ChoiceRow label="是否启用" options={ESIGN_CHOICES.enabled} {...bound('status')} />
          </Card>
          <PickRow
            card
            label="模板正文"
            value="查看"
            accessibilityLabel="查看模板正文"
            onPress={() => setReading(true)}
          />
          <Hint lines={0}>正文是带排版的富文本，手机上只能查看；要改请到网页后台的电子合同模板里改。</Hint>
          <HrFeedback error={error.text} />
          <EsignContentSheet
            visible={reading}
            onClose={() => setReading(false)}
            title={form.name || '模板正文'}
            content={template?.content}
          />
        </>
      ) : (
        <QueryState query={query} />
      )}
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  fields: { gap: spacing.xs },
});
