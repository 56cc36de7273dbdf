/*
 * Edits the bio and the list of sports in a draft owned by the parent. Changes to a sport come up
 * from its card as partial edits, are merged into a new array here, and leave through onChange as
 * a whole list. The player's rating is loaded once at this level and passed to each card as
 * finished text.
 */
import { StyleSheet, Text, View } from 'react-native';

import { BareInput, Button, Card, spacing, textStyles } from '@/components/ui';
import type { MatchProfile, MatchSport } from '@/lib/buddy/types';
import { useLoad } from '@/lib/load/useLoad';
import { ratingText } from '@/lib/profile/labels';
import { nextSport } from '@/lib/profile/rules';
import { getMyPlayerRating } from '@/lib/rank/levelApi';

import { SportCard } from './SportCard';

/**
 * Feeds both the input limit and the counter, so the two can't drift apart.
 */
const BIO_MAX = 120;

interface MatchSectionsProps {
  draft: MatchProfile;
  onChange: (edits: Partial<MatchProfile>) => void;
}

/** The part of the editor that possible partners can read: the bio and the sports. */
export function MatchSections({ draft, onChange }: MatchSectionsProps) {
  // A card's edits find their sport by object identity, so the others keep their references. The
  // list is keyed by position because an edit replaces the object and may change its type; a
  // stable key keeps the card mounted and its input focused while typing.
  const { bio, sports } = draft;
  const rating = useLoad(getMyPlayerRating, []);
  // Empty while the rating is still loading, a message once loading has failed. Loaded data takes
  // precedence over either.
  const unknownRating = rating.error ? '暂时无法读取' : '';
  // When this yields nothing, the add button disappears; otherwise it is the sport that the button
  // appends.
  const addable = nextSport(sports);
  const addSport = (sport: MatchSport) => onChange({ sports: [...sports, sport] });

  return (
    <>
      <Text role="heading" style={[textStyles.title, styles.heading]}>
        个人简介
      </Text>
      <Card padded>
        <BareInput
          multiline
          aria-label="个人简介"
          placeholder="介绍一下自己，例如：下班后常打双打，节奏稳定，欢迎约球~"
          maxLength={BIO_MAX}
          value={bio}
          onChangeText={(typed) => onChange({ bio: typed })}
          style={styles.bio}
        />
        <Text style={styles.counter}>{`${bio.length}/${BIO_MAX}`}</Text>
      </Card>

      <View style={styles.heading}>
        <Text role="heading" style={textStyles.title}>
          运动项目
        </Text>
        <Text style={textStyles.captionFaint}>展示在主页，球友更懂你</Text>
      </View>
      {sports.map((sport, n) => (
        <SportCard
          key={n}
          sport={sport}
          sports={sports}
          rating={rating.data ? ratingText(rating.data) : unknownRating}
          onChange={(changes) =>
            onChange({ sports: sports.map((each) => (each === sport ? { ...each, ...changes } : each)) })
          }
          onRemove={() => onChange({ sports: sports.filter((each) => each !== sport) })}
        />
      ))}
      {addable && <Button title="添加运动项目" icon="add" variant="soft" onPress={() => addSport(addable)} />}
    </>
  );
}

const styles = StyleSheet.create({
  heading: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.sm, marginTop: spacing.sm },
  bio: { minHeight: 72, lineHeight: 22, textAlignVertical: 'top' },
  counter: { ...textStyles.captionFaint, textAlign: 'right' },
});
