/*
 * Shows the staff directory with filters and opens sheets for creating or configuring an account
 * and for matching a role. The region goes to the server, while filterStaff applies the filter to
 * the reply on the device. Each load returns the filtered rows to the list and stores the
 * unfiltered reply for the filter bar and the sheets. Closing a sheet in whatever way raises a
 * counter that makes the list load again.
 */
import { useRef, useState } from 'react';

import { StaffAccountSheet } from '@/components/work/hq/staff/StaffAccountSheet';
import { StaffCard } from '@/components/work/hq/staff/StaffCard';
import { StaffFilters } from '@/components/work/hq/staff/StaffFilters';
import { StaffRoleSheet } from '@/components/work/hq/staff/StaffRoleSheet';
import { HeaderAction, WorkList, WorkScreen } from '@/components/work/kit';
import { useOpened } from '@/lib/dialog/useOpened';
import {
  filterStaff,
  mayAddStaff,
  STAFF_STATE_OPTIONS,
  staffActions,
  type StaffCounts,
  type StaffFilter,
} from '@/lib/work/hq/staff/directory';
import type { StaffDirectoryEntry, StaffRegionEntry } from '@/lib/work/hq/staff/types';
import { hrApi } from '@/lib/work/hr/hrApi';
import { useWorkStore } from '@/lib/workSession/workStore';

/**
 * The list here is unfiltered, unlike the rows on screen. Counts are absent until the first load
 * succeeds.
 */
interface Directory {
  list: StaffDirectoryEntry[];
  regions: StaffRegionEntry[];
  counts?: StaffCounts;
}

/**
 * An account sheet with null staff creates a new account. A role sheet always needs an existing
 * person.
 */
type OpenSheet =
  { kind: 'account'; staff: StaffDirectoryEntry | null } | { kind: 'role'; staff: StaffDirectoryEntry };

export default function StaffScreen() {
  const access = useWorkStore((s) => s.access);
  const [filter, setFilter] = useState<StaffFilter>({ role: '', state: 'active', gapsOnly: false });
  // Splits the list off, so that only regions, counts and whatever else came with the reply are
  // spread into the filter bar.
  const [{ list, ...loaded }, setLoaded] = useState<Directory>({ list: [], regions: [] });
  const [sheet, setSheet] = useOpened<OpenSheet | null>(null);
  const [closings, setClosings] = useState(0);
  // The promise of the latest directory request. It is only compared by identity, so its type does
  // not matter.
  const newest = useRef<unknown>(null);

  // Guards the stored directory against replies that arrive out of order. If region 1 is asked
  // for, then region 2, and the reply for 1 comes last, newest already holds the second promise
  // and the late reply is not stored. A failed request throws at the await, which leaves the
  // previous directory in place. The reply is treated as the complete directory, hence no further
  // pages.
  async function load() {
    const request = hrApi.staffDirectory(filter.regionId);
    newest.current = request;
    const directory = await request;
    const { rows, counts } = filterStaff(directory.list, filter);
    if (newest.current === request) setLoaded({ ...directory, counts });
    return { items: rows, hasMore: false };
  }

  // After a lost reply the change may have been saved all the same, so closing reloads the list.
  function close() {
    setSheet(null);
    setClosings((count) => count + 1);
  }
  // Finishing and dismissing take the same path, so a cancelled sheet reloads the list as well.
  const closing = { onClose: close, onDone: close };

  /** The card that was pressed may be older than the last change. */
  const newestOf = (staff: StaffDirectoryEntry) => list.find(({ id }) => id === staff.id) ?? staff;

  // Permissions are worked out per person. An action that is not allowed is passed as undefined
  // rather than as a handler that does nothing.
  function renderStaff(staff: StaffDirectoryEntry) {
    const may = staffActions(access, staff);
    return (
      <StaffCard
        staff={staff}
        onConfigure={may.configure ? () => setSheet({ kind: 'account', staff }) : undefined}
        onMatchRole={may.matchRole ? () => setSheet({ kind: 'role', staff }) : undefined}
      />
    );
  }

  return (
    <WorkScreen
      raw
      title="成员"
      right={
        mayAddStaff(access) && (
          <HeaderAction
            icon="add"
            label="新增"
            accessibilityLabel="新增员工账号"
            onPress={() => setSheet({ kind: 'account', staff: null })}
          />
        )
      }
    >
      <WorkList
        fetcher={load}
        filters={[filter.role, filter.state, filter.regionId, filter.gapsOnly]}
        reloadKey={closings}
        keyExtractor={({ id }) => String(id)}
        renderItem={renderStaff}
        header={
          <StaffFilters
            {...loaded}
            filter={filter}
            onChange={(changes) => setFilter({ ...filter, ...changes })}
          />
        }
        emptyTitle={`暂无${STAFF_STATE_OPTIONS[filter.state]}成员`}
        emptyText={filter.state === 'active' ? '没有权限或商户还没有员工' : '当前筛选下没有这类成员'}
        emptyIcon="people-outline"
      />
      {sheet?.kind === 'account' && (
        <StaffAccountSheet
          staff={sheet.staff && newestOf(sheet.staff)}
          actorRole={access?.baseRole ?? ''}
          {...closing}
        />
      )}
      {sheet?.kind === 'role' && <StaffRoleSheet staff={newestOf(sheet.staff)} {...closing} />}
    </WorkScreen>
  );
}
