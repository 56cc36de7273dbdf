/*
 * Sets a candidate's name and position on the left and a badge on the right.
 */
import { Text, View } from 'react-native';

import { blockStyles, HrBadge, type HrTone } from '@/components/work/kit';

interface CandidateHeadingProps {
  name: string;
  position: string;
  /**
   * The caller chooses both text and tone, so no status is interpreted here.
   */
  badge: { text: string; tone: HrTone };
}

export function CandidateHeading({ name, position, badge }: CandidateHeadingProps) {
  return (
    <View style={blockStyles.row}>
      <View>
        <Text style={blockStyles.title}>{name}</Text>
        <Text style={blockStyles.muted}>{position}</Text>
      </View>
      <View>
        <HrBadge tone={badge.tone}>{badge.text}</HrBadge>
      </View>
    </View>
  );
}
