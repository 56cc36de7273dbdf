/*
 * Tells which stores a sales list covers, in words that `salesScopeNote` makes from the portal,
 * the access and the store list. The outcome is nothing, a warning if the scope is empty, or one
 * line that unfolds on press.
 */
import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { colors, Icon, spacing } from '@/components/ui';
import { Hint } from '@/components/work/kit';
import { useStadiumsLoad } from '@/lib/work/core/useSessionLoads';
import { salesScopeNote } from '@/lib/work/members/memberSearch';
import { useWorkStore } from '@/lib/workSession/workStore';

/** Above an advisor's list of `noun`: which stores it covers. */
export function SalesScopeNote({ noun }: { noun: string }) {
  // Called for its effect alone, as the stores are read from the session below. It must stay above
  // the early return, like the other hooks.
  useStadiumsLoad();
  const portal = useWorkStore((s) => s.portal);
  const access = useWorkStore((s) => s.access);
  const stadiums = useWorkStore((s) => s.stadiums);
  const [expanded, setExpanded] = useState(false);

  const note = salesScopeNote(portal, access, stadiums, noun);
  if (!note) return null;
  return note.empty ? (
    <Hint tone="warn" lines={0}>
      {note.text}
    </Hint>
  ) : (
    <Pressable
      role="button"
      aria-label="查看范围说明"
      aria-expanded={expanded}
      onPress={() => setExpanded(!expanded)}
      style={styles.note}
    >
      <Hint lines={expanded ? 0 : 1} style={styles.text}>
        {note.text}
      </Hint>
      <Icon name={expanded ? 'chevron-up' : 'chevron-down'} size={14} color={colors.inkTertiary} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  note: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  text: { flex: 1 },
});
