import { StyleSheet, Text, View } from 'react-native';

import { Sheet, spacing, textStyles } from '@/components/ui';
import { noticeBody, type BookingNotice } from '@/lib/booking/notice';

interface Props {
  visible: boolean;
  onClose: () => void;
  data?: BookingNotice | null;
  title?: string;
}

export function BookingNoticeSheet({ visible, onClose, data, title = '预订须知' }: Props) {
  const { paragraph, lines } = noticeBody(data ?? {});
  return (
    <Sheet placement="center" title={title} visible={visible} onClose={onClose}>
      <View style={styles.body}>
        {!!paragraph && <Text style={styles.paragraph}>{paragraph}</Text>}
        {lines.map((line) => (
          <Text key={line} style={styles.line}>{`· ${line}`}</Text>
        ))}
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  body: { gap: spacing.sm, paddingBottom: spacing.sm },
  paragraph: { ...textStyles.body, marginBottom: spacing.xs, lineHeight: 24 },
  line: { ...textStyles.bodyMuted, lineHeight: 22 },
});
