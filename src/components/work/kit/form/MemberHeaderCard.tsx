import { StyleSheet, Text, View } from 'react-native';

import { Avatar, Card, TextAction, textStyles } from '@/components/ui';
import { memberStatusPill } from '@/lib/work/members/labels';

import { Pill } from '../frame/Pill';

interface MemberHeaderCardProps {
  member: {
    realName?: string | null;
    nickname?: string | null;
    phone?: string | null;
    avatar?: string | null;
    status?: number | null;
  };
  /** Opens the form's member picker. */
  onChange?: () => void;
}

/** Shows whom a form is about. */
export function MemberHeaderCard({ member, onChange }: MemberHeaderCardProps) {
  const name = member.realName || member.nickname || member.phone || '';
  return (
    <Card padded style={styles.card}>
      <Avatar uri={member.avatar ?? ''} name={name} size={40} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={textStyles.title}>
          {name}
        </Text>
        <Text selectable style={textStyles.captionMuted}>
          {member.phone}
        </Text>
      </View>
      <Pill {...memberStatusPill(member.status ?? 1)} />
      {onChange && <TextAction label="更换" accessibilityLabel="更换会员" onPress={onChange} />}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  texts: { flex: 1, gap: 2 },
});
