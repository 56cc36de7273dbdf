/*
 * Draws one employee as a panel: name and employment state at the top, then workplace, staff
 * number, hire date, superior and tags. It keeps no state; helpers turn the record into texts at
 * each render, and the button only calls onOpen, so opening the file is up to the caller.
 */
import { Text } from 'react-native';

import { Button } from '@/components/ui';
import { blockStyles, HrBadge, HrPanel } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { orgPlaceText, orgRoleText } from '@/lib/work/hq/staff/texts';
import { EMPLOYMENT_STATE_TEXT, employmentState } from '@/lib/work/hr/dossiers/filters';
import { dayText, superiorText } from '@/lib/work/hr/dossiers/texts';
import type { HrEmployee } from '@/lib/work/hr/types';
import { roleLabel } from '@/lib/workSession/workspaces';

import { sheetStyles } from '../sheetStyles';

interface EmployeeCardProps {
  employee: HrEmployee;
  /**
   * The default below replaces only undefined; an empty string is passed on to the subtitle as it
   * is.
   */
  storeName?: string;
  onOpen: () => void;
}

export function EmployeeCard({ employee, storeName = '未指定门店', onOpen }: EmployeeCardProps) {
  const state = employmentState(employee);
  const place = joined([orgPlaceText(employee), orgRoleText(employee)]);
  // Uses || so that an empty text counts as unset too. The line is drawn only while the state is
  // not 'left'.
  const superior = superiorText(employee) || '未设置，请在网页端「组织架构」里补充';
  return (
    <HrPanel
      title={employee.name || '未命名员工'}
      subtitle={joined([roleLabel(employee.role), storeName, employee.regionName])}
      action={<HrBadge>{EMPLOYMENT_STATE_TEXT[state]}</HrBadge>}
    >
      {!!place && <Text style={blockStyles.body}>{place}</Text>}
      <Text style={blockStyles.body}>
        {`${employee.employeeNo || '未设工号'} · 入职 ${dayText(employee.hireDate)}`}
      </Text>
      {state !== 'left' && <Text style={blockStyles.muted}>{`直属上级：${superior}`}</Text>}
      {employee.tags.length > 0 && <Text style={blockStyles.muted}>{joined(employee.tags)}</Text>}
      <Button title="查看统一档案" variant="outline" size="sm" style={sheetStyles.start} onPress={onOpen} />
    </HrPanel>
  );
}
