/*
 * Lists the coach, venue and space of a course booking.
 */
import { StyleSheet, View } from 'react-native';

import { InfoLine } from '@/components/ui';
import type { CourseOrder } from '@/lib/course/types';

export function CourseBookingDetails({
  stadiumName,
  coachName,
  spaceName,
}: Pick<CourseOrder, 'stadiumName' | 'coachName' | 'spaceName'>) {
  // Blank names, even ones made of spaces, get a fallback text for coach and venue; a blank space
  // name passes an empty text to InfoLine instead.
  return (
    <View style={styles.lines}>
      <InfoLine icon="person-outline" text={`教练：${coachName.trim() || '待安排'}`} />
      <InfoLine icon="location-outline" text={`门店：${stadiumName.trim() || '暂未提供'}`} />
      <InfoLine icon="grid-outline" text={spaceName.trim() && `场地：${spaceName.trim()}`} />
    </View>
  );
}

const styles = StyleSheet.create({ lines: { gap: 2 } });
