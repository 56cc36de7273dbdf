import { Children, useState, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, ErrorLine, Sheet, spacing, TextField, textStyles } from '@/components/ui';
import { FinanceSection, KV } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { dateTimeText } from '@/lib/work/finance/dateTimeText';
import { cancelRemarkError } from '@/lib/work/groupbuy/rules';
import { activityStatusText, surplusCountText } from '@/lib/work/groupbuy/texts';
import type { GroupBuyActivity, GroupBuyConfig } from '@/lib/work/groupbuy/types';

/** Buttons of equal width, on a second line where they do not fit. */
export function ButtonRow({ children }: { children: ReactNode }) {
  return (
    <View style={styles.buttons}>
      {Children.map(children, (button) => button && <View style={styles.button}>{button}</View>)}
    </View>
  );
}

interface ActivityFactsProps {
  activity?: GroupBuyActivity;
  config?: GroupBuyConfig;
  goodsName: string;
  children?: ReactNode;
}

export function ActivityFacts({ activity, config, goodsName, children }: ActivityFactsProps) {
  const surplus = surplusCountText(config);
  return (
    <FinanceSection title="活动信息">
      <KV k="活动名称" v={activity?.name || goodsName} />
      <KV k="开始时间" v={dateTimeText(activity?.startTime)} />
      <KV k="结束时间" v={dateTimeText(activity?.endTime || config?.expireAt)} />
      <KV k="活动状态" v={activityStatusText(activity)} />
      {config?.paidCount != null && <KV k="参与次数" v={formatNumber(config.paidCount)} />}
      {surplus !== null && <KV k="剩余次数" v={surplus} />}
      {children}
    </FinanceSection>
  );
}

interface CancelRemarkSheetProps {
  title: string;
  note: string;
  placeholder: string;
  busy: boolean;
  onConfirm: (remark: string) => void;
  onClose: () => void;
}

/** Asks why something is called off. Shown for as long as its owner draws it. */
export function CancelRemarkSheet({
  title,
  note,
  placeholder,
  busy,
  onConfirm,
  onClose,
}: CancelRemarkSheetProps) {
  const [{ remark, error }, setDraft] = useState({ remark: '', error: '' });

  function confirm() {
    const fault = cancelRemarkError(remark);
    if (fault) setDraft({ remark, error: fault });
    else onConfirm(remark.trim());
  }

  return (
    <Sheet
      visible
      placement="center"
      title={title}
      onClose={() => busy || onClose()}
      footer={<Button fullWidth title="确定" loading={busy} onPress={confirm} />}
    >
      <View style={styles.sheet}>
        <Text style={styles.note}>{note}</Text>
        <TextField
          label="备注"
          placeholder={placeholder}
          maxLength={255}
          value={remark}
          onChangeText={(typed) => setDraft({ remark: typed, error: '' })}
        />
        <ErrorLine text={error} />
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  button: { flexGrow: 1, flexBasis: 104 },
  sheet: { gap: spacing.md },
  note: { ...textStyles.detailMuted, lineHeight: 20 },
});
