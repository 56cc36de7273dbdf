/*
 * Shows a signed-in member how their trial request at one venue stands. The address gives the
 * venue and two further ids, which together select the application to load. A reply whose `exists`
 * is false counts as empty and offers the way to the form, and any other reply is drawn by
 * Progress with its state, its details and a link to its order.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { withSignIn } from '@/components/session/withSignIn';
import {
  AppHeader,
  Block,
  Button,
  Card,
  colors,
  Icon,
  LoadFace,
  Screen,
  SettingGroup,
  SettingRow,
  spacing,
  textStyles,
} from '@/components/ui';
import { qs } from '@/lib/http/qs';
import { useLoad } from '@/lib/load/useLoad';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { maskPhone } from '@/lib/session/passwordRules';
import { getTrialStatus } from '@/lib/trial/api';
import { isArranged } from '@/lib/trial/rules';
import type { TrialApplication } from '@/lib/trial/types';
import { useVenueName } from '@/lib/venue/useVenueName';

/**
 * Shared by the sign-in wrapper and the page header, so both show the same title.
 */
const TITLE = '体验课进度';

function TrialStatusScreen() {
  const { sid, cid, schid } = useScreenParams();
  const stadiumId = num(sid);
  const name = useVenueName(stadiumId);
  // The raw address values serve as dependencies, so a change in any of the three ids loads again.
  const load = useLoad(() => getTrialStatus(stadiumId, num(cid), num(schid)), [stadiumId, cid, schid]);
  // Is false when the venue id is zero or less, which leaves the empty state without a button,
  // because the form would have no venue to apply to. It replaces this page, so the two pages do
  // not pile up in the history.
  const apply = stadiumId > 0 && (
    <Button title="申请预约体验课" onPress={() => router.replace(`/trial/apply${qs({ sid: stadiumId })}`)} />
  );

  return (
    <Screen scroll header={<AppHeader back title={TITLE} />}>
      <LoadFace
        load={load}
        errorTitle="加载失败，请稍后重试"
        isEmpty={({ exists }) => !exists}
        empty={{ icon: 'gift-outline', title: '暂无体验课申请', children: apply }}
      >
        {(application) => <Progress application={application} storeName={name} />}
      </LoadFace>
    </Screen>
  );
}

export default withSignIn(TITLE, TrialStatusScreen);

/**
 * Draws an application that exists. The order link appears only for a platformOrderId above 0, so
 * an application with 0 has none.
 */
function Progress({ application, storeName }: { application: TrialApplication; storeName: string }) {
  // Picks the icon, its colour and the sentence below the heading together. The heading itself is
  // the application's own statusText.
  const arranged = isArranged(application);
  // The keys are the labels and their order here is the order on the page. Values that are empty
  // are skipped when drawn, so an application without a preferredTime has no 期望时间 row instead of a
  // blank one.
  const facts = {
    门店: storeName,
    体验人: application.trialName,
    手机号: maskPhone(application.trialPhone),
    期望时间: application.preferredTime,
    目前水平: application.levelText,
    备注: application.remark,
    提交时间: application.createdAt,
  };
  return (
    <>
      <Card padded style={styles.status}>
        <Icon
          name={arranged ? 'checkmark-circle' : 'time'}
          size={48}
          color={arranged ? colors.teal : colors.amber}
        />
        <Text style={textStyles.heading}>{application.statusText}</Text>
        <Text style={textStyles.detailMuted}>
          {arranged ? '教练已为你安排体验课，注意接听电话' : '我们已收到你的留资，教练会尽快与你联系'}
        </Text>
      </Card>
      <Block title="报名信息">
        {Object.entries(facts).map(
          ([label, value]) =>
            !!value && (
              <View key={label} style={styles.fact}>
                <Text style={textStyles.bodyFaint}>{label}</Text>
                <Text numberOfLines={2} style={styles.value}>
                  {value}
                </Text>
              </View>
            ),
        )}
      </Block>
      {application.platformOrderId > 0 && (
        <SettingGroup>
          <SettingRow
            icon="receipt-outline"
            label="查看体验课订单"
            onPress={() => router.push(`/orders/${application.platformOrderId}`)}
          />
        </SettingGroup>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  status: { alignItems: 'center', gap: spacing.sm },
  fact: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.lg },
  value: { ...textStyles.body, flex: 1, textAlign: 'right' },
});
