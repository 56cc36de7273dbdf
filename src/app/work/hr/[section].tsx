/*
 * Picks the HR list named by the route's section and hands the other link parameters on as
 * starting record and filters; an unknown section gets a not-found text.
 */
import { Text } from 'react-native';

import { RightsScope } from '@/components/work/core/ScreenGate';
import { HrList } from '@/components/work/hr/records/HrList';
import { blockStyles, WorkScreen } from '@/components/work/kit';
import { useScreenParams } from '@/lib/navigation/pane';
import { hrListFilters, linkedRecordId } from '@/lib/work/hr/list';
import { isHrSection } from '@/lib/work/hr/sections';

export default function HrScreen() {
  const { section = '', ...link } = useScreenParams();

  if (!isHrSection(section)) {
    return (
      <WorkScreen title="人事工作">
        <Text style={blockStyles.body}>页面不存在</Text>
      </WorkScreen>
    );
  }
  // Different link values give a different key, so HrList mounts afresh and takes up the new
  // initial values.
  return (
    <RightsScope>
      <HrList
        key={[section, link.id ?? link.case, link.status, link.mine, link.overdue].join(':')}
        section={section}
        initialId={linkedRecordId(link)}
        initialFilters={hrListFilters(link, section)}
      />
    </RightsScope>
  );
}
