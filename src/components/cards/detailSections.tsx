// The sections under a card's facts. Each loads what it shows.

import { router } from 'expo-router';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { colors, RecordRow, RetryLine, SettingGroup, SettingRow, textStyles } from '@/components/ui';
import { getCardUsageRecords } from '@/lib/cards/api';
import { listCardExtensions } from '@/lib/cards/extensionApi';
import type { MemberCardDetail } from '@/lib/cards/types';
import { listEsigns } from '@/lib/esign/api';
import { joined } from '@/lib/format/text';
import { useLoad } from '@/lib/load/useLoad';
import { ordersChanged } from '@/lib/orders/changes';

interface SectionProps {
  card: MemberCardDetail;
  stadiumId: number;
}

/**
 * The row stands from the start. Until the list has arrived, or when no listed contract carries
 * this card's esignId, it falls back to a general label with no status text, and a press still
 * opens the contract page. That is why loading and failure need no branch of their own here.
 */
export function ContractSection({ card: { esignId }, stadiumId }: SectionProps) {
  // Read again on the way back from signing.
  const { data } = useLoad(() => listEsigns(stadiumId), [stadiumId], {
    enabled: stadiumId !== 0,
    reloadOn: ordersChanged,
  });
  const contract = data?.find((listed) => listed.esignId === esignId);
  // Route params travel as text, so both ids are turned into strings before the push.
  const params = { esignId: String(esignId), stadiumId: String(stadiumId) };

  return (
    <SettingGroup title="电子合同">
      <SettingRow
        icon="document-text-outline"
        label={contract?.name ?? '查看协议'}
        right={
          contract && (
            <Text style={[textStyles.detailMuted, !contract.signed && styles.accent]}>
              {contract.statusText}
            </Text>
          )
        }
        onPress={() => router.push({ pathname: '/esign', params })}
      />
    </SettingGroup>
  );
}

/**
 * What shows is decided in a fixed order: records if there are any, then the retry line on an
 * error, then the spinner, then the empty text. A failure therefore never hides records that are
 * at hand.
 */
export function UsageSection({ card, stadiumId, stadiumName }: SectionProps & { stadiumName: string }) {
  const { cardId, category, needOpen } = card;
  // A card that still has to be opened asks for nothing, and the empty text then says when records
  // will appear. The dependency is the whole card object, not only the fields read from it.
  const { data, loading, error, reload } = useLoad(
    () => getCardUsageRecords({ cardId, stadiumId, category }),
    [card, stadiumId],
    { enabled: !needOpen },
  );

  return (
    <SettingGroup title="使用记录">
      {data?.length ? (
        data.map((use) => (
          <RecordRow key={use.id} title={use.title} note={joined([use.timeText, stadiumName])}>
            <Text style={[textStyles.title, styles.accent]}>{use.amountText}</Text>
          </RecordRow>
        ))
      ) : error ? (
        <RetryLine error="使用记录加载失败" onRetry={reload} />
      ) : (
        <View style={styles.blank}>
          {loading ? (
            <ActivityIndicator aria-label="加载中" color={colors.primary} />
          ) : (
            <Text style={textStyles.detailFaint}>
              {needOpen ? '开卡后将在此显示消费记录' : '暂无消费记录'}
            </Text>
          )}
        </View>
      )}
    </SettingGroup>
  );
}

/**
 * Unlike the two sections above, this one is optional: while loading, after a failure and with no
 * extensions it draws nothing, so its heading never stands over an empty group.
 */
export function ExtensionSection({ card: { cardId }, stadiumId }: SectionProps) {
  const { data } = useLoad(() => listCardExtensions(cardId, stadiumId), [cardId, stadiumId], {
    enabled: stadiumId !== 0,
  });
  if (!data?.length) return null;

  return (
    <SettingGroup title="卡续期">
      {data.map((extension) => (
        <RecordRow
          key={extension.extensionId}
          title={`${extension.originalExpired} → ${extension.newExpired}（+${extension.extensionDays}天）`}
          note={joined([extension.paidTypeText, extension.auditRemark])}
        >
          <Text style={[textStyles.detailMuted, extension.needSign && styles.accent]}>
            {extension.statusText}
          </Text>
        </RecordRow>
      ))}
    </SettingGroup>
  );
}

/**
 * The blank area has one height for both spinner and empty text, so the section does not jump when
 * a load ends without records.
 */
const styles = StyleSheet.create({
  accent: { color: colors.accent },
  blank: { height: 72, alignItems: 'center', justifyContent: 'center' },
});
