/*
 * Shows who wrote a review, as a compact card head or as labelled rows in a detail. Both take the
 * phone mode from memberPhoneMode, which decides whether the number appears and, in the rows,
 * which of them links to the member's file.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { spacing, TextAction, textStyles } from '@/components/ui';
import { DetailRow, KV } from '@/components/work/kit';
import { CustomerPhone } from '@/components/work/leads/CustomerPhone';
import { authorName, memberPhoneMode } from '@/lib/work/coaching/reviews';
import type { Author } from '@/lib/work/coaching/types';

/** The top of a list's card; the children stand at its right. */
export function AuthorHead({ author, children }: { author: Author; children: ReactNode }) {
  return (
    <View style={styles.head}>
      <View style={styles.who}>
        <Text numberOfLines={1} style={textStyles.title}>
          {authorName(author)}
        </Text>
        {memberPhoneMode(author) !== 'none' && (
          <Text style={textStyles.captionFaint}>{author.memberPhone}</Text>
        )}
      </View>
      <View style={styles.aside}>{children}</View>
    </View>
  );
}

interface AuthorRowsProps {
  author: Author;
  /**
   * False drops the phone row, and with it the link that a masked phone would carry.
   */
  withPhone?: boolean;
  /** Absent where the member's file cannot be opened. */
  onOpen?: () => void;
}

export function AuthorRows({ author, withPhone = true, onOpen }: AuthorRowsProps) {
  // An anonymous author ends here, before any name, phone or link is built.
  if (author.anonymous) return <KV k="会员" v="匿名" />;
  const mode = memberPhoneMode(author);
  // Gives undefined without onOpen, which lets the || at both uses fall back to a plain KV row.
  const link = (label: string, shown: string) =>
    onOpen && (
      <DetailRow label={label}>
        <TextAction label={shown} accessibilityLabel="查看客户详情" onPress={onOpen} />
      </DetailRow>
    );
  // A full number goes to CustomerPhone, and the name row carries the link instead. A masked
  // number is itself the link, and the name stays plain text.
  const phoneRow =
    mode === 'full' ? (
      <DetailRow label="会员电话">
        <CustomerPhone phone={author.memberPhone} />
      </DetailRow>
    ) : (
      (mode === 'masked' && link('会员电话', author.memberPhone)) || (
        <KV k="会员电话" v={author.memberPhone} />
      )
    );
  return (
    <>
      {(mode === 'full' && link('会员姓名', authorName(author))) || <KV k="会员姓名" v={author.memberName} />}
      {withPhone && phoneRow}
    </>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', gap: spacing.sm },
  who: { flex: 1, gap: 3 },
  aside: { maxWidth: '60%', alignItems: 'flex-end', gap: 3 },
});
