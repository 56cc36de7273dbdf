import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';

import {
  Agreement,
  AgreementDocument,
  Button,
  colors,
  Icon,
  radius,
  Sheet,
  spacing,
  textStyles,
} from '@/components/ui';
import type { CourtDraft } from '@/lib/booking/courtDay';
import { cancelTerms, noticePreview } from '@/lib/booking/notice';
import { confirmGroups, totalOf } from '@/lib/booking/selection';
import { formatCents } from '@/lib/format/money';
import { chinaMoment } from '@/lib/format/time';

import { BookingNoticeSheet } from './BookingNoticeSheet';

interface Props {
  visible: boolean;
  venueName: string;
  draft: CourtDraft;
  booking: boolean;
  onBook: () => void;
  onClose: () => void;
}

export function ConfirmSheet({ visible, venueName, draft, booking, onBook, onClose }: Props) {
  const { day, grid, picks } = draft;
  const [agreed, setAgreed] = useState(true);
  const [readingNotice, setReadingNotice] = useState(false);
  const openNotice = () => setReadingNotice(true);
  const start = chinaMoment(day, Math.min(...picks.map(({ timeMinutes }) => timeMinutes)));

  const footer = (
    <View style={styles.bar}>
      <View>
        <Text style={styles.small}>合计</Text>
        <Text style={styles.total}>{formatCents(totalOf(picks))}</Text>
      </View>
      <Button title="确认下单" disabled={!agreed} loading={booking} onPress={onBook} style={styles.book} />
    </View>
  );

  return (
    <Sheet
      placement="center"
      title="确认订单"
      maxHeightRatio={0.7}
      visible={visible}
      onClose={onClose}
      footer={footer}
    >
      <Text style={styles.venue}>{venueName || '场馆'}</Text>
      <Text style={styles.day}>{`${day} · 共 ${picks.length} 个时段`}</Text>

      <ScrollView nestedScrollEnabled style={styles.groups}>
        {confirmGroups(picks, grid.duration).map(({ spaceName, ranges }) => (
          <View key={spaceName} style={styles.group}>
            <Text style={styles.court}>{spaceName}</Text>
            <Text style={styles.ranges}>{ranges}</Text>
          </View>
        ))}
      </ScrollView>

      <Pressable role="button" onPress={openNotice} style={styles.notice}>
        <View style={styles.noticeTexts}>
          <Text style={textStyles.labelBold}>预订须知</Text>
          <Text numberOfLines={2} style={styles.small}>
            {noticePreview(grid.notice)}
          </Text>
        </View>
        <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
      </Pressable>

      <Agreement agreed={agreed} onToggle={() => setAgreed(!agreed)} style={styles.agreement}>
        <AgreementDocument title="《预订规则》" onPress={openNotice} />
        {grid.cancelHours > 0 && (
          <Text style={styles.small}>{`（${cancelTerms(grid.cancelHours, start)}）`}</Text>
        )}
      </Agreement>

      <BookingNoticeSheet visible={readingNotice} data={grid} onClose={() => setReadingNotice(false)} />
    </Sheet>
  );
}

const styles = StyleSheet.create({
  venue: { ...textStyles.title, lineHeight: 22 },
  day: { ...textStyles.detailMuted, lineHeight: 20 },
  groups: { flexGrow: 0, maxHeight: 220, marginVertical: spacing.md },
  group: {
    flexDirection: 'row',
    gap: spacing.lg,
    paddingVertical: 10,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
  },
  court: { ...textStyles.labelBold, lineHeight: 20 },
  ranges: { ...textStyles.detail, flex: 1, lineHeight: 20, textAlign: 'right' },
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    padding: spacing.md,
    borderRadius: radius.md,
    backgroundColor: colors.bg,
  },
  noticeTexts: { flex: 1, gap: spacing.xs },
  agreement: { marginTop: spacing.sm },
  small: { ...textStyles.captionMuted, lineHeight: 18 },
  bar: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  total: { ...textStyles.figure, lineHeight: 26, color: colors.accent },
  book: { minWidth: 132 },
});
