/*
 * Shows one notice with its full text, and beneath it a section listing the recipients with their
 * receipt states. Reminding is left to the caller, which gets the press through onRemind and
 * passes reminding back to show the button as loading.
 */
import { Text } from 'react-native';

import { Button } from '@/components/ui';
import { blockStyles, HrDisclosure, HrPanel } from '@/components/work/kit';
import { noticeSubtitle, receiptTitle, recipientState } from '@/lib/work/hr/notices/texts';
import type { HrNotice } from '@/lib/work/hr/notices/types';

import { sheetStyles } from '../sheetStyles';

interface NoticeCardProps {
  notice: HrNotice;
  /**
   * Not enough by itself to show the button: at least one recipient must still be unread. With an
   * empty list some() gives false, so the button is absent then as well.
   */
  canRemind: boolean;
  reminding: boolean;
  onRemind: () => void;
}

export function NoticeCard({ notice, canRemind, reminding, onRemind }: NoticeCardProps) {
  // In the markup below, mustConfirm changes wording only; the button tests isRead in both cases.
  const { title, content, mustConfirm, recipients } = notice;
  return (
    <HrPanel title={title} subtitle={noticeSubtitle(notice)}>
      <Text selectable style={blockStyles.body}>
        {content}
      </Text>
      <HrDisclosure
        title={receiptTitle(notice)}
        subtitle={mustConfirm ? '必须确认：收件人要在弹窗里点「我已阅读并确认无误」' : undefined}
      >
        {canRemind && recipients.some(({ isRead }) => !isRead) && (
          <Button
            title={mustConfirm ? '再提醒未确认的人' : '再提醒未读的人'}
            variant="outline"
            size="sm"
            loading={reminding}
            style={sheetStyles.start}
            onPress={onRemind}
          />
        )}
        {recipients.map((recipient) => (
          <Text key={recipient.id} selectable style={blockStyles.muted}>
            {`${recipient.name || '未命名员工'} · ${recipientState(notice, recipient)}`}
          </Text>
        ))}
      </HrDisclosure>
    </HrPanel>
  );
}
