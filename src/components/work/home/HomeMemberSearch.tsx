import { router } from 'expo-router';
import { useState } from 'react';
import { Pressable, StyleSheet, Text } from 'react-native';

import { colors, Icon, radius, spacing, textStyles } from '@/components/ui';
import { MemberPicker } from '@/components/work/members/MemberPicker';

/** `base` is the part of the workbench whose member profile opens. */
export function HomeMemberSearch({ base = '/work/store' }: { base?: string }) {
  const [picking, setPicking] = useState(false);

  return (
    <>
      <Pressable role="searchbox" aria-label="查询会员" onPress={() => setPicking(true)} style={styles.bar}>
        <Icon name="search" size={16} color={colors.inkTertiary} />
        <Text style={textStyles.detailFaint}>请输入姓名或手机号码查询会员</Text>
      </Pressable>
      <MemberPicker
        visible={picking}
        allowCreate={false}
        onClose={() => setPicking(false)}
        onPick={({ id }) => {
          setPicking(false);
          router.push(`${base}/member/${id}`);
        }}
      />
    </>
  );
}

const styles = StyleSheet.create({
  bar: {
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: 14,
    borderRadius: radius.pill,
    backgroundColor: colors.surface,
  },
});
