/*
 * Shows a card operation in full, with its attachments and the actions the parent allows. Rows
 * come from `recordDetailRows`, and files open through `useFileLink`, whose error appears under
 * the file list.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button, Sheet, spacing } from '@/components/ui';
import { useFileLink } from '@/components/work/finance/useFileLink';
import { Hint, KV } from '@/components/work/kit';
import { isWebLink } from '@/lib/device/openLink';
import type { CardOperationRecord } from '@/lib/work/approvals/cardOperation';
import { recordDetailRows } from '@/lib/work/approvals/operationRows';
import { detailTitle } from '@/lib/work/approvals/operations';

interface OperationDetailProps {
  visible: boolean;
  record: CardOperationRecord;
  /**
   * Pass null itself when there is nothing to do. An element that renders nothing still counts as
   * present, and the footer would be drawn around it.
   */
  buttons: ReactNode;
  onClose: () => void;
  /**
   * Leave it out where there is no card to go to; the button then disappears, and with no
   * `buttons` either, so does the footer.
   */
  onViewCard?: () => void;
}

/**
 * Attachments are keyed by index, as two files may share a name. One without a name is numbered
 * from 1, so index 0 reads 附件 1. A file whose address is not a web link gets a hint in place of a
 * button, so `link.open` is not called for it.
 */
export function OperationDetail({ visible, record, buttons, onClose, onViewCard }: OperationDetailProps) {
  const link = useFileLink();
  return (
    <Sheet
      visible={visible}
      placement="center"
      maxHeightRatio={0.9}
      title={detailTitle(record)}
      onClose={onClose}
      footer={
        (onViewCard || buttons) && (
          <View style={styles.stack}>
            {onViewCard && <Button fullWidth variant="outline" title="查看会员卡" onPress={onViewCard} />}
            {buttons}
          </View>
        )
      }
    >
      {recordDetailRows(record).map(({ label, value }) => (
        <KV key={label} k={label} v={value} />
      ))}
      {record.attachments.length === 0 ? (
        <KV k="附件" v="无" />
      ) : (
        <View style={[styles.stack, styles.files]}>
          {record.attachments.map((file, index) =>
            isWebLink(file.url) ? (
              <Button
                key={index}
                variant="outline"
                size="sm"
                title={file.name || `附件 ${index + 1}`}
                onPress={() => link.open(file)}
              />
            ) : (
              <Hint key={index}>{`附件 ${index + 1} 暂不可打开`}</Hint>
            ),
          )}
          {!!link.error && <Hint tone="warn">{link.error}</Hint>}
        </View>
      )}
    </Sheet>
  );
}

const styles = StyleSheet.create({
  stack: { gap: spacing.sm },
  files: { marginTop: spacing.sm },
});
