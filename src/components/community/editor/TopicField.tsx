/*
 * Edits a note's topics: the chosen ones as chips, a small input for a new one and a scrolling row
 * of suggestions. Both the list and the half-typed text belong to the parent's draft, so typing,
 * adding and removing are all reported through onChange. Adding goes through withTopics, for typed
 * words and suggestions alike.
 */
import { StyleSheet, Text, View } from 'react-native';

import { BareInput, Chip, colors, radius, SideScroller, spacing, textStyles } from '@/components/ui';
import { cleanTopic, NOTE_LIMITS, topicSuggestions, withTopics } from '@/lib/community/drafts/rules';
import type { PostDraft } from '@/lib/community/drafts/types';

/**
 * Topics are held without the leading "#", which is only put in front for display.
 */
interface TopicFieldProps extends Pick<PostDraft, 'topics' | 'topicInput'> {
  editable: boolean;
  onChange: (changes: Partial<PostDraft>) => void;
}

/**
 * The topic text serves as key and as the mark for removal, so the list must not hold the same
 * topic twice. At NOTE_LIMITS.topics the input disappears, and it returns once a chip is pressed
 * away.
 */
export function TopicField({ topics, topicInput, editable, onChange }: TopicFieldProps) {
  const { presets, created } = topicSuggestions(topics, topicInput);
  // Cleans the typed text and empties the input in the same change, so the draft never shows the
  // topic as both chosen and still being typed. A pressed suggestion leaves the typed text alone.
  const addTyped = () => onChange({ topics: withTopics(topics, [cleanTopic(topicInput)]), topicInput: '' });

  return (
    <View style={styles.field}>
      <View style={styles.chosen}>
        {topics.map((topic) => (
          <Chip
            key={topic}
            size="sm"
            selected
            label={`#${topic}`}
            onPress={() => onChange({ topics: topics.filter((other) => other !== topic) })}
          />
        ))}
        {topics.length < NOTE_LIMITS.topics && (
          <View style={styles.inputBox}>
            <Text style={textStyles.link}>#</Text>
            <BareInput
              aria-label="加话题"
              placeholder="加话题"
              value={topicInput}
              onChangeText={(typed) => onChange({ topicInput: typed })}
              editable={editable}
              maxLength={NOTE_LIMITS.topic}
              returnKeyType="done"
              onSubmitEditing={addTyped}
              style={styles.input}
            />
          </View>
        )}
      </View>
      {presets.length > 0 && (
        <SideScroller gap={spacing.sm} inset={spacing.lg} style={styles.presets}>
          {!!created && <Chip size="sm" label={`创建 #${created}`} onPress={addTyped} />}
          {presets.map((topic) => (
            <Chip
              key={topic}
              size="sm"
              label={`#${topic}`}
              onPress={() => onChange({ topics: withTopics(topics, [topic]) })}
            />
          ))}
        </SideScroller>
      )}
    </View>
  );
}

/**
 * The negative margin of `presets` matches the scroller's inset: the row reaches spacing.lg beyond
 * the field on both sides, yet its first chip starts level with the field.
 */
const styles = StyleSheet.create({
  field: { gap: spacing.sm },
  chosen: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.sm },
  inputBox: {
    height: 30,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xs,
    paddingHorizontal: spacing.md,
    borderWidth: 1,
    borderColor: colors.borderStrong,
    borderRadius: radius.pill,
  },
  presets: { marginHorizontal: -spacing.lg },
  input: { ...textStyles.detail, width: 96, padding: 0 },
});
