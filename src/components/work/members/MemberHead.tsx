/*
 * Shows a member's names and standings on top, with contact and account facts below. The data
 * comes from the member passed in, except the store's name, which is looked up in the session's
 * store list. Profile helpers turn the raw fields into a name, a phone text and standings, and the
 * rows supply a fallback text where the phone or the store is missing.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Avatar, colors, Icon, spacing, textStyles } from '@/components/ui';
import { humanDateTime, KV, Pill, ValueRow } from '@/components/work/kit';
import { dial } from '@/lib/device/dial';
import { formatNumber } from '@/lib/format/number';
import { memberStatusPill } from '@/lib/work/members/labels';
import { isCurrentType, memberName, memberPhoneText, memberStandings } from '@/lib/work/members/profile';
import type { Member } from '@/lib/work/members/types';
import { useWorkStore } from '@/lib/workSession/workStore';

/** Who the member is and how to reach them. */
export function MemberHead({ member }: { member: Member }) {
  const { nickname, realName, stadiumId } = member;
  // Undefined both when the member has no store and when the store is not in the session's list.
  // The 门店 row tells the two apart by `stadiumId`.
  const store = useWorkStore((s) => s.stadiums.find(({ id }) => id === stadiumId)?.name);
  // If this is empty, the pressable row that dials gives way to a plain one.
  const phone = memberPhoneText(member.phone);

  // The nickname line needs both names and a difference between them, so equal names are not shown
  // twice. A standing whose type is 0 or less gets no pill, and only a current type is tinted.
  return (
    <View>
      <View style={styles.head}>
        <Avatar uri={member.avatar} name={memberName(member)} size={40} />
        <View style={styles.names}>
          <Text numberOfLines={1} style={textStyles.heading}>
            {memberName(member)}
          </Text>
          {!!nickname && !!realName && nickname !== realName && (
            <Text style={textStyles.captionMuted}>{`昵称：${nickname}`}</Text>
          )}
          <View style={styles.pills}>
            {memberStandings(member).map(
              ({ type, text }) =>
                type > 0 && (
                  <Pill key={text} text={text} tint={isCurrentType(type) ? colors.teal : undefined} />
                ),
            )}
          </View>
        </View>
      </View>
      {phone ? (
        <Pressable role="button" aria-label={`拨打 ${phone}`} onPress={() => dial(phone)}>
          <ValueRow
            label="电话"
            value={phone}
            after={<Icon name="call-outline" size={16} color={colors.primary} />}
            style={styles.phone}
          />
        </Pressable>
      ) : (
        <KV k="电话" v="未留手机号" />
      )}
      <KV k="门店" v={store ?? (stadiumId ? '不在当前可见的门店里' : '未设置')} />
      <KV k="状态" v={memberStatusPill(member.status).text} />
      <KV k="积分" v={formatNumber(member.integral)} />
      <KV k="建档" v={humanDateTime(member.createdAt, true)} />
    </View>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 10, marginBottom: spacing.sm },
  names: { flex: 1, gap: spacing.xs },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.xs },
  phone: { alignItems: 'center', gap: spacing.sm },
});
