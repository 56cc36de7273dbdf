/*
 * Shows the employee list with a keyword search, a filter panel and role badges, and opens one
 * employee's dossier on top. Two queries feed it: the employees, and the stores used for the
 * filter and the names on the cards. Keyword and filters are held here and run through
 * filterEmployees on each render, so the list, the count and the badges come from the same pass.
 * Saving in the dossier reloads the employee query.
 */
import { useState } from 'react';
import { Text } from 'react-native';

import { textStyles } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { Dossier } from '@/components/work/hr/dossiers/Dossier';
import { EmployeeCard } from '@/components/work/hr/dossiers/EmployeeCard';
import { EmployeeFilter, RoleBadges } from '@/components/work/hr/dossiers/filterControls';
import { blockStyles, QueryState, SearchField, WorkScreen } from '@/components/work/kit';
import { useOpened } from '@/lib/dialog/useOpened';
import { DEFAULT_FILTERS, filterEmployees, filterSummary, regionsOf } from '@/lib/work/hr/dossiers/filters';
import { hrApi } from '@/lib/work/hr/hrApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

const TITLE = '员工档案';

export default function EmployeesScreen() {
  return (
    <RightsScope>
      <Employees />
    </RightsScope>
  );
}

function Employees() {
  const [keyword, setKeyword] = useState('');
  const [filters, setFilters] = useState(DEFAULT_FILTERS);
  // Holds the id, not the record, so the dossier is keyed by it and starts afresh for another
  // employee. The check below is against null, so an id of 0 would still open.
  const [openId, setOpenId] = useOpened<number | null>(null);
  const query = useWorkQuery(hrApi.employees, [], { cached: true });
  // Just the data is read here: until the stores arrive, or if they fail, the filter gets an empty
  // list and the cards get no store name, while the employees still show.
  const stores = useWorkQuery(hrApi.ownCampuses, [], { cached: true }).data ?? [];
  const employees = query.data ?? [];
  // The badges get counted, and the cards and the head count get shown; swapping them would change
  // what the badges add up.
  const { counted, shown } = filterEmployees(employees, filters, keyword);

  return (
    <WorkScreen title={TITLE} onRefresh={query.refresh} refreshing={query.refreshing}>
      <SearchField
        placeholder="姓名、手机号、工号、标签"
        value={keyword}
        onChangeText={setKeyword}
        right={
          <EmployeeFilter
            filters={filters}
            regions={regionsOf(employees)}
            stores={stores}
            onChange={setFilters}
          />
        }
      />
      {query.data && (
        <>
          <Text style={blockStyles.muted}>
            {filterSummary(filters, keyword, stores)}：
            <Text style={textStyles.labelBold}>{shown.length}</Text> 人
          </Text>
          <RoleBadges
            employees={counted}
            chosen={filters.role}
            onChoose={(role) => setFilters({ ...filters, role })}
          />
        </>
      )}
      <QueryState query={query} empty={shown.length === 0} />
      {shown.map((employee) => (
        <EmployeeCard
          key={employee.id}
          employee={employee}
          storeName={stores.find(({ id }) => id === employee.stadiumId)?.name}
          onOpen={() => setOpenId(employee.id)}
        />
      ))}
      {openId !== null && (
        <Dossier key={openId} id={openId} onClose={() => setOpenId(null)} onSaved={query.reload} />
      )}
    </WorkScreen>
  );
}
