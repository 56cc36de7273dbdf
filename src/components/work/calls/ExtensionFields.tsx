/*
 * Lays out the form of one phone extension, for creating and for editing. ExtensionFields holds no
 * form state: the rows read form and report partial changes through change. The provider in
 * context decides the shape, since a 400 number gets a typed menu key and a name while others get
 * a digit choice and a list of users. HostRow and the number rows also look at context.editing or
 * related rules to show a value as fixed text.
 */
import { StyleSheet, View } from 'react-native';

import { Card, ErrorLine, spacing } from '@/components/ui';
import { FormInput } from '@/components/work/kit/formFields';
import {
  ChoiceChips,
  ChoiceRow,
  FinanceSection,
  Hint,
  KV,
  OptionPickRow,
  PickRowLabel,
} from '@/components/work/kit';
import {
  canChangeExtensionHost,
  extensionDigitChoices,
  firstExtOn,
  isExtFixed,
  type ExtensionForm,
  type ExtensionFormContext,
} from '@/lib/work/calls/forms';
import { TEL_STATUS_OPTIONS } from '@/lib/work/calls/labels';
import { useCallActor } from '@/lib/work/calls/rights';
import { hostOption, hostsForMove, hostsForNew, is400 } from '@/lib/work/calls/rules';
import type { CallExtension, CallNumber } from '@/lib/work/calls/types';
import type { CallStaff } from '@/lib/work/calls/useCallStaff';

import { CallUserList } from './CallUserList';
import { DefaultUserRow, StoreRow } from './LineFields';

interface FormProps {
  form: ExtensionForm;
  context: ExtensionFormContext;
  change: (fields: Partial<ExtensionForm>) => void;
}

/**
 * hosts is the full list; HostRow narrows it to those on offer. saved is null when there is no
 * loaded extension, so reads of it need the optional chaining.
 */
interface HostProps extends FormProps {
  hosts: readonly CallNumber[];
  /** The extension as it was loaded. */
  saved: CallExtension | null;
}

/**
 * hostsError and staff are split off here, and the remaining props go on whole to the host and
 * number rows.
 */
export function ExtensionFields({
  hostsError,
  staff,
  ...props
}: HostProps & { hostsError: string; staff: CallStaff }) {
  const { form, context, change } = props;
  // This one flag also moves the required marks: off a 400 number the default user and the remark
  // are marked as required, on one they are not. The store row depends on something else, and
  // shows only when context has no store id.
  const on400 = is400(context.provider);
  return (
    <>
      <Card padded style={styles.card}>
        <HostRow {...props} />
        {!!hostsError && <ErrorLine text={`主机加载失败：${hostsError}`} />}
        {!context.storeStadiumId && (
          <StoreRow value={form.stadiumId} onChange={(stadiumId) => change({ stadiumId })} />
        )}
        {on400 ? <MenuKeyFields {...props} /> : <ExtRow {...props} />}
        <DefaultUserRow
          staff={staff}
          required={!on400}
          value={form.userId}
          onChange={(userId) => change({ userId })}
        />
        <ChoiceRow
          label="状态"
          required
          options={TEL_STATUS_OPTIONS}
          value={form.status}
          onChange={(status) => change({ status })}
        />
        <FormInput
          label={on400 ? '备注' : '备注 *'}
          placeholder="请输入备注"
          maxLength={200}
          value={form.remark}
          onChangeText={(remark) => change({ remark })}
        />
      </Card>
      {on400 ? (
        <Hint lines={0}>400 号码的接听人（谁的手机会响）请到网页后台「呼叫中心 → 管理接听人」配置。</Hint>
      ) : (
        <FinanceSection title="用户列表">
          <CallUserList value={form.users} onChange={(users) => change({ users })} staff={staff.options} />
        </FinanceSection>
      )}
    </>
  );
}

function HostRow({ form, context, change, hosts, saved }: HostProps) {
  const creator = useCallActor('createExtension');
  // Searches the full list rather than the offered one, so a host that may no longer be picked can
  // still be named.
  const hostOf = (id: number | null) => hosts.find((host) => host.id === id);
  // An edit that may not move the extension shows the host as text. If the host is not in the
  // list, for example because loading failed, the number saved with the extension is shown
  // instead.
  if (context.editing && !canChangeExtensionHost(context)) {
    return <KV k="主机" v={hostOf(form.numberId)?.number ?? saved?.number} />;
  }
  // A move is offered hosts with regard to both the current choice and the saved one, while a new
  // extension is offered hosts by what the creator may use. In the second case picking a host also
  // sets ext to the first one for that host's provider, because a digit chosen for another
  // provider may not fit. An edit changes numberId alone and keeps ext.
  const offered = context.editing
    ? hostsForMove(hosts, form.numberId, saved?.numberId)
    : hostsForNew(hosts, creator);
  return (
    <OptionPickRow
      label="选择主机"
      required
      options={offered.map(hostOption)}
      value={form.numberId}
      onChange={(numberId) =>
        change(
          context.editing ? { numberId } : { numberId, ext: firstExtOn(hostOf(numberId)?.provider ?? null) },
        )
      }
    />
  );
}

/**
 * The key can be typed while creating and is plain text while editing; the name stays editable in
 * both cases. The rule against a leading 0 is only told to the user here, not enforced by the
 * input.
 */
function MenuKeyFields({ form, context, change }: FormProps) {
  return (
    <>
      {context.editing ? (
        <KV k="按键号" v={form.ext} />
      ) : (
        <FormInput
          label="按键号 *"
          placeholder="客户听到语音后按的数字，不能以 0 开头"
          inputMode="numeric"
          maxLength={9}
          value={form.ext}
          onChangeText={(ext) => change({ ext })}
        />
      )}
      <FormInput
        label="分机名称 *"
        placeholder="请输入分机名称"
        maxLength={50}
        value={form.extName}
        onChangeText={(extName) => change({ extName })}
      />
    </>
  );
}

/**
 * Unlike the menu key, the extension number is picked from chips. The choices are computed from
 * the current form.ext, so they can change with it.
 */
function ExtRow({ form, context, change }: FormProps) {
  if (isExtFixed(context)) return <KV k="分机号" v={form.ext} />;
  return (
    <View style={styles.card}>
      <PickRowLabel required text="分机号" />
      <ChoiceChips
        options={extensionDigitChoices(form.ext).map((digit) => ({ value: digit, label: digit }))}
        value={form.ext}
        onChange={(ext) => change({ ext })}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.sm },
});
