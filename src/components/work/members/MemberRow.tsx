/*
 * Draws one member of a list as a card, with name and phone first and then the type, creation time
 * and status. A deleted member is still drawn but cannot be opened and shows no phone. The type is
 * the one held in the given business, so the same member can read differently under another.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, Icon, spacing, textStyles, useOneColumn } from '@/components/ui';
import { humanDateTime } from '@/components/work/kit';
import { CustomerPhone } from '@/components/work/leads/CustomerPhone';
import {
  MEMBER_STATUS_DELETED,
  MEMBER_STATUS_NORMAL,
  memberStatusPill,
  memberTypeText,
} from '@/lib/work/members/labels';
import { isCurrentType, memberName, memberPhoneText, memberTypeOfBusiness } from '@/lib/work/members/profile';
import type { ListedMember } from '@/lib/work/members/types';

interface MemberRowProps {
  member: ListedMember;
  /** The business whose member type it shows. */
  businessType: number;
  onPress: () => void;
}

export function MemberRow({ member, businessType, onPress }: MemberRowProps) {
  const isDeleted = member.status === MEMBER_STATUS_DELETED;
  // Blanked for a deleted member whatever the record holds, so the line below says that the number
  // was released.
  const phone = isDeleted ? '' : memberPhoneText(member.phone);
  const type = memberTypeOfBusiness(member, businessType);
  const oneColumn = useOneColumn();
  // Built once and placed in one of two spots below: under the phone in a single column, otherwise
  // beside it and aligned to the right.
  const facts = (
    <View style={[styles.facts, !oneColumn && styles.beside]}>
      <Text style={[styles.type, isCurrentType(type) && styles.current]}>{memberTypeText(type)}</Text>
      <Text style={textStyles.microFaint}>{humanDateTime(member.createdAt, true)}</Text>
      <Text style={[textStyles.microMuted, member.status !== MEMBER_STATUS_NORMAL && styles.barred]}>
        {memberStatusPill(member.status).text}
      </Text>
    </View>
  );

  // A deleted member's card gets no press handler at all, and the disabled mark tells assistive
  // technology the same.
  return (
    <Card padded aria-disabled={isDeleted} onPress={isDeleted ? undefined : onPress} style={styles.row}>
      <View style={styles.who}>
        <Text numberOfLines={1} style={textStyles.title}>
          {memberName(member)}
        </Text>
        {phone ? (
          <CustomerPhone phone={phone} textStyle={textStyles.detailMuted} />
        ) : (
          <Text style={textStyles.detailFaint}>{isDeleted ? '已删除，手机号已释放' : '未留手机号'}</Text>
        )}
        {oneColumn && facts}
      </View>
      {!oneColumn && facts}
      <View style={styles.chevron}>
        {!isDeleted && <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />}
      </View>
    </Card>
  );
}

/**
 * `chevron` keeps its width even without the icon, so the facts of deleted members line up with
 * those of the others.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  who: { flex: 1, gap: 6 },
  facts: { gap: 2 },
  beside: { alignItems: 'flex-end' },
  type: { ...textStyles.label, color: colors.inkSecondary },
  current: { color: colors.teal },
  barred: { color: colors.accent },
  chevron: { width: 16 },
});
