/*
 * Shows the optional details of a note: its place, its sport and its category. The three values
 * come from the parent's draft, and each choice goes back through onChange as a change of that one
 * field. The only state kept here is whether the sheet for picking a place is open.
 */
import { useState, type ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { PostLocationSheet } from '@/components/location/PostLocationSheet';
import { Chip, colors, Icon, IconButton, spacing, textStyles } from '@/components/ui';
import type { PostDraft } from '@/lib/community/drafts/types';
import { SPORTS } from '@/lib/sports/catalogue';
import { POST_CATEGORIES } from '@/lib/sports/topics';

/**
 * The props are picked from PostDraft, so their types follow the draft's. Each change names only
 * the field it touches, and the receiver has to merge it into the rest.
 */
interface NoteDetailsProps extends Pick<PostDraft, 'location' | 'sportId' | 'category'> {
  onChange: (changes: Partial<PostDraft>) => void;
}

/**
 * Pressing a chip that is already selected sends the same value again; there is no way here to
 * deselect a sport or category. Only the place can be cleared, by setting it to null.
 */
export function NoteDetails({ location, sportId, category, onChange }: NoteDetailsProps) {
  // Turns false only through the sheet's onClose. Selecting a place reports it to the parent and
  // leaves this flag alone.
  const [placing, setPlacing] = useState(false);
  // The clear button is a sibling of the pressable place, not its child, so pressing it does not
  // open the sheet as well. It takes the spot of the chevron, which is drawn only while no place
  // is set.
  return (
    <>
      <View style={styles.placeRow}>
        <Pressable role="button" onPress={() => setPlacing(true)} style={styles.place}>
          <Icon name="location-outline" size={20} color={location ? colors.primary : colors.inkSecondary} />
          <Text
            numberOfLines={1}
            style={[location ? textStyles.body : textStyles.bodyMuted, styles.placeName]}
          >
            {location?.name ?? '添加地点'}
          </Text>
          {!location && <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />}
        </Pressable>
        {location && (
          <IconButton
            icon="close-circle"
            label="清除地点"
            size={18}
            color={colors.inkTertiary}
            onPress={() => onChange({ location: null })}
          />
        )}
      </View>
      <Choices title="运动项目">
        {SPORTS.map(({ id, name }) => (
          <Chip
            key={id}
            size="sm"
            label={name}
            selected={id === sportId}
            onPress={() => onChange({ sportId: id })}
          />
        ))}
      </Choices>
      <Choices title="分类">
        {POST_CATEGORIES.map(({ label, value }) => (
          <Chip
            key={value}
            size="sm"
            label={label}
            selected={value === category}
            onPress={() => onChange({ category: value })}
          />
        ))}
      </Choices>
      <PostLocationSheet
        visible={placing}
        onClose={() => setPlacing(false)}
        onSelect={(picked) => onChange({ location: picked })}
      />
    </>
  );
}

/**
 * The title and the chips share one wrapping row. The title's full width fills the first line,
 * which pushes the chips onto the lines below it.
 */
function Choices({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View role="group" aria-label={title} style={styles.choices}>
      <Text style={styles.title}>{title}</Text>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  placeRow: {
    flexDirection: 'row',
    alignItems: 'center',
    marginTop: spacing.xs,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: colors.border,
  },
  place: { flex: 1, height: 50, flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  placeName: { flex: 1 },
  choices: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  title: { ...textStyles.subtitle, width: '100%', marginTop: spacing.xs },
});
