/*
 * Renders a club's brand story from the profile that getClubBrandProfile finds for it: tagline,
 * paragraphs, figures, tags and highlights in turn. A club without a profile gets its own intro as
 * a single paragraph, or nothing at all. It holds no state and loads nothing, so what it shows
 * depends on the club prop alone.
 */
import { StyleSheet, Text, View } from 'react-native';

import { colors, Icon, PillWrap, radius, spacing, TextPill, textStyles } from '@/components/ui';
import { getClubBrandProfile } from '@/lib/club/brand';
import type { Club } from '@/lib/club/types';

/** The body of the sheet "品牌介绍". */
export function BrandIntro({ club }: { club: Partial<Club> | undefined }) {
  // The paragraphs, tags and highlight titles serve as React keys, so within one profile each list
  // needs distinct texts. For the figure keyed 'stadiums' the club's own stadiumCount wins over
  // the profile's value: a count of 12 shows 12, while 0 or a missing count falls back to the
  // profile's.
  const profile = getClubBrandProfile(club);
  // An undefined club and an empty intro both end in null, so no empty paragraph is rendered.
  if (!profile) return club?.intro ? <Paragraph text={club.intro} /> : null;

  return (
    <View style={styles.section}>
      <Text selectable style={textStyles.headline}>
        {profile.tagline}
      </Text>
      {profile.story.map((paragraph) => (
        <Paragraph key={paragraph} text={paragraph} />
      ))}
      <View style={styles.stats}>
        {profile.stats.map(({ key, value, label, caption }) => (
          <View key={key} style={styles.stat}>
            <Text style={styles.value}>{(key === 'stadiums' && club?.stadiumCount) || value}</Text>
            <Text style={textStyles.label}>{label}</Text>
            <Text numberOfLines={2} style={styles.caption}>
              {caption}
            </Text>
          </View>
        ))}
      </View>
      <PillWrap>
        {profile.tags.map((tag) => (
          <TextPill key={tag} text={tag} tint={colors.primary} />
        ))}
      </PillWrap>
      <View>
        <Text role="heading" style={textStyles.title}>
          品牌亮点
        </Text>
        {profile.highlights.map(({ title, text, icon }, index) => (
          <View key={title} style={[styles.highlight, index > 0 && styles.divided]}>
            <View style={styles.icon}>
              <Icon name={icon} size={18} color={colors.primary} />
            </View>
            <View style={styles.words}>
              <Text style={textStyles.subtitle}>{title}</Text>
              <Text selectable style={textStyles.detailMuted}>
                {text}
              </Text>
            </View>
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * Used for the story and for the plain intro alike, so that both look the same and can be selected
 * for copying.
 */
function Paragraph({ text }: { text: string }) {
  return (
    <Text selectable style={styles.paragraph}>
      {text}
    </Text>
  );
}

/**
 * Each stat takes flex 1, so the figures share the row equally however many the profile has. The
 * divided style applies from the second highlight on, which leaves no line above the first.
 */
const styles = StyleSheet.create({
  section: { gap: spacing.md },
  paragraph: { ...textStyles.bodyMuted, lineHeight: 24 },
  stats: { flexDirection: 'row', gap: spacing.sm },
  stat: {
    flex: 1,
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: spacing.xs,
    paddingVertical: spacing.md,
    borderRadius: radius.md,
    backgroundColor: colors.bg,
  },
  value: { ...textStyles.figure, color: colors.primary, fontVariant: ['tabular-nums'] },
  caption: { ...textStyles.microFaint, textAlign: 'center' },
  highlight: { flexDirection: 'row', gap: spacing.md, paddingVertical: spacing.md },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.border },
  icon: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.sm,
    backgroundColor: colors.primarySoft,
  },
  words: { flex: 1, gap: 2 },
});
