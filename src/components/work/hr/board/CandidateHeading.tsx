import { Text, View } from 'react-native';

import { HrBadge, hrStyles, type HrTone } from '@/components/work/kit';

interface CandidateHeadingProps {
  name: string;
  position: string;
  badge: { text: string; tone: HrTone };
}

export function CandidateHeading({ name, position, badge }: CandidateHeadingProps) {
  return (
    <View style={hrStyles.row}>
      <View>
        <Text style={hrStyles.title}>{name}</Text>
        <Text style={hrStyles.muted}>{position}</Text>
      </View>
      <View>
        <HrBadge tone={badge.tone}>{badge.text}</HrBadge>
      </View>
    </View>
  );
}
