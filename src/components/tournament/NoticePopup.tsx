/*
 * Shows tournament notices in two centred sheets, one listing the titles and one giving a single
 * notice in full. Neither keeps state: the caller holds the visibility, the list and the chosen
 * notice. Pressing a row just reports the notice through onOpen, and the caller must then pass it
 * to the detail sheet.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Button, colors, Sheet, spacing, TextAction, textStyles } from '@/components/ui';
import { openLink } from '@/lib/device/openLink';
import type { TournamentNotice } from '@/lib/tournament/types';

import { Tag } from './StatusBadge';

interface NoticePopupProps {
  visible: boolean;
  notices: readonly TournamentNotice[];
  onClose: () => void;
  /**
   * Doesn't call onClose as well, so whether the list stays open behind the detail is up to the
   * caller.
   */
  onOpen: (notice: TournamentNotice) => void;
}

/**
 * An empty list keeps the sheet hidden even if visible is true, so a caller can ask for it before
 * the notices have loaded.
 */
export function NoticePopup({ visible, notices, onClose, onOpen }: NoticePopupProps) {
  return (
    <Sheet
      title="赛事通知"
      placement="center"
      maxHeightRatio={0.76}
      closesOnBackdrop={false}
      visible={visible && notices.length > 0}
      onClose={onClose}
      footer={<Button title="我知道了" onPress={onClose} />}
    >
      {notices.map((notice) => (
        <Pressable key={notice.noticeId} role="button" onPress={() => onOpen(notice)} style={styles.row}>
          <View style={styles.texts}>
            <Text numberOfLines={2} style={textStyles.subtitle}>
              {notice.title}
            </Text>
            {!!notice.publishDate && <Text style={textStyles.captionFaint}>{notice.publishDate}</Text>}
          </View>
          <View>
            <Tag text="查看" size="md" />
          </View>
        </Pressable>
      ))}
    </Sheet>
  );
}

export function NoticeDetailModal({
  notice,
  onClose,
}: {
  /**
   * Null means closed; there is no separate flag for visibility.
   */
  notice: TournamentNotice | null;
  onClose: () => void;
}) {
  // Removes the sheet altogether, which is why visible can be fixed to true below. A notice with
  // no content prints 暂无正文, and the link needs a linkUrl.
  if (!notice) return null;
  return (
    <Sheet
      visible
      title={notice.title}
      placement="center"
      maxHeightRatio={0.7}
      closesOnBackdrop={false}
      onClose={onClose}
      header={!!notice.publishDate && <Text style={styles.date}>{notice.publishDate}</Text>}
    >
      <View style={styles.body}>
        <Text selectable style={styles.content}>
          {notice.content || '暂无正文'}
        </Text>
        {!!notice.linkUrl && <TextAction label="打开链接" onPress={() => openLink(notice.linkUrl)} />}
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, paddingVertical: spacing.sm },
  texts: { flex: 1, gap: spacing.xs },
  date: { ...textStyles.captionFaint, textAlign: 'center' },
  body: { alignItems: 'flex-start', gap: spacing.md, paddingBottom: spacing.sm },
  content: { ...textStyles.body, lineHeight: 24, color: colors.inkSecondary },
});
