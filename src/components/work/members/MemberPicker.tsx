import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Button, colors, Icon, radius, Sheet, spacing, TextField, textStyles } from '@/components/ui';
import { Pill, useOptionKeyword } from '@/components/work/kit';
import { useDebounced } from '@/lib/load/useDebounced';
import { findMembers } from '@/lib/work/members/findMembers';
import { emptySearchText, isSearchable, isUsable, memberLabel } from '@/lib/work/members/memberSearch';
import type { MemberOption } from '@/lib/work/members/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

const QUIET_MS = 400;

interface MemberPickerProps {
  visible: boolean;
  onClose: () => void;
  /** The caller hides the sheet. */
  onPick: (member: MemberOption) => void;
}

export function MemberPicker({ visible, onClose, onPick }: MemberPickerProps) {
  const portal = useWorkStore((s) => s.portal);
  const [typed, setTyped] = useOptionKeyword(visible);
  const keyword = typed.trim();
  const typing = useDebounced(keyword, QUIET_MS) !== keyword;
  const { data, error, refreshing, reload } = useWorkQuery(() => findMembers(keyword), [keyword], {
    enabled: isSearchable(keyword) && !typing,
  });
  const failed = !!error && !refreshing;

  return (
    <Sheet
      visible={visible}
      title="选择会员"
      maxHeightRatio={0.85}
      onClose={onClose}
      header={
        <TextField
          autoFocus
          aria-label="手机号或姓名"
          placeholder="手机号（≥3 位）或姓名（≥2 字）"
          value={typed}
          onChangeText={setTyped}
        />
      }
    >
      <View style={styles.results}>
        {isSearchable(keyword) && !data && !failed && <Text style={styles.note}>搜索中…</Text>}
        {failed && (
          <View style={styles.failure}>
            <Text selectable style={[styles.note, styles.error]}>
              {error}
            </Text>
            <Button title="重试搜索" variant="soft" size="sm" onPress={reload} />
          </View>
        )}
        {!!data?.notice && (
          <Text selectable style={styles.notice}>
            {data.notice}
          </Text>
        )}
        {data?.members.length === 0 && !data.notice && (
          <Text style={styles.note}>{emptySearchText(portal, keyword)}</Text>
        )}
        {data?.members.map((member) => (
          <Pressable
            key={member.id}
            role="button"
            disabled={!isUsable(member)}
            onPress={() => onPick(member)}
            style={styles.row}
          >
            <Text numberOfLines={1} style={styles.name}>
              {memberLabel(member)}
              <Text style={textStyles.captionFaint}>{`\u2002${member.phone}`}</Text>
            </Text>
            {member.outOfScope && <Pill text="非本门店" />}
            {!isUsable(member) && <Pill text="停用" tint={colors.accent} />}
            <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
          </Pressable>
        ))}
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  results: { minHeight: 200 },
  note: { ...textStyles.detailFaint, paddingVertical: spacing.lg, lineHeight: 20, textAlign: 'center' },
  failure: { alignSelf: 'center', alignItems: 'center' },
  error: { color: colors.accent },
  notice: {
    ...textStyles.detailMuted,
    padding: spacing.md,
    borderRadius: radius.md,
    backgroundColor: colors.surfaceAlt,
    lineHeight: 20,
  },
  row: {
    minHeight: 46,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
  },
  name: { ...textStyles.body, flex: 1 },
});
