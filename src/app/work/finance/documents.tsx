/*
 * Lists finance documents with status and scope filters, opens one in a detail dialog and starts
 * new ones. Statuses are part of the request, while the scope is applied afterwards to the
 * documents already loaded. The open dialog is remembered by id and looked up in that loaded list,
 * so a reload gives it fresh data or closes it when the document is gone. The user's rights decide
 * which scopes, dialog actions and kinds of new document are available.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Chip, ChipRow, List, radius, Segmented, spacing, textStyles } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { DocumentDetail } from '@/components/work/documents/dialog/DocumentDetail';
import { DocumentCard } from '@/components/work/documents/DocumentCard';
import { StartSheet } from '@/components/work/documents/StartSheet';
import {
  blockStyles,
  HeaderAction,
  HR_TONES,
  QueryState,
  toggleOption,
  WorkScreen,
} from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { workQs } from '@/lib/http/workClient';
import { useLatest } from '@/lib/load/useLatest';
import { usePaneNav, useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import { FINANCE_STATUS_LABELS } from '@/lib/work/documents/labels';
import {
  financeDocAccess,
  financeScopeRows,
  financeStartChoices,
  holdsAnyStep,
  owesMaterial,
  type FinanceListScope,
  type FinanceStartChoice,
} from '@/lib/work/documents/rules';
import * as documentsApi from '@/lib/work/facades/documentsApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

/**
 * `as const` keeps the values as literals, so they fit `FinanceListScope` in the segmented control
 * below.
 */
const SCOPES = [
  { value: 'all', label: '全部' },
  { value: 'todo', label: '待我审批' },
  { value: 'mine', label: '我发起的' },
] as const;

const TITLE = '财务单据';

export default function DocumentsScreen() {
  return (
    <RightsScope>
      <Documents />
    </RightsScope>
  );
}

function Documents() {
  const params = useScreenParams();
  const nav = usePaneNav();
  const access = useWorkStore((s) => s.access);
  const portal = useWorkStore((s) => s.portal);
  // The portal is part of the decision, so the same account may have different rights in another
  // portal.
  const rights = financeDocAccess(access, portal);
  const staffId = access?.staffId;

  const [statuses, setStatuses] = useState<string[]>([]);
  const [scope, setScope] = useState<FinanceListScope>('all');
  // Starts from the route's `id`, so a link can open a document directly. The parameter is read on
  // the first render only, which means closing the dialog is not undone by the address still
  // holding the id.
  const [selectedId, setSelectedId] = useState(() => routeId(params.id));
  const [choosing, setChoosing] = useState(false);

  // The chosen statuses become one comma-separated query argument, so selecting a second status
  // changes the argument and loads a different list.
  const status = statuses.join();
  const query = useWorkQuery(documentsApi.financeDocuments, [status], { cached: true });
  const documents = query.data ?? [];

  // Once the user was seen to hold a step the scopes stay, even if a filter leaves none of those documents.
  const [assigneeSeen, setAssigneeSeen] = useState(false);
  // Sets state during rendering, which React allows when a condition stops it from repeating. Here
  // `!assigneeSeen` does that: after the first match the branch is not entered again. Dropping the
  // check would cause an endless re-render.
  if (!assigneeSeen && holdsAnyStep(documents, staffId)) setAssigneeSeen(true);
  const hasScopes = rights.viewAll || rights.approve || assigneeSeen;

  // Without the scope switch on screen the scope is forced to `all`, so a user cannot be left with
  // a filter they have no control to change.
  const rows = financeScopeRows(documents, hasScopes ? scope : 'all', staffId);
  // Counted over the loaded documents, not the scoped rows, so switching scope does not alter the
  // number. A status filter can, because it changes what is loaded.
  const returned = documents.filter((document) => owesMaterial(document, staffId)).length;
  // Undefined when the id is not in the loaded list, which unmounts the dialog. The id itself is
  // kept, so the dialog can return if a later load contains the document again.
  const selected = documents.find(({ id }) => id === selectedId);
  // Asked after a reload, when the values captured by the dialog's own render are out of date;
  // `useLatest` is there so the check sees the current selection. The promise from `reload` then
  // tells the dialog whether its document has left the list. A closed dialog, with a null id, does
  // not count as gone.
  const isSelectedGone = useLatest(() => selectedId !== null && !selected);
  const choices = financeStartChoices(rights);

  // Narrows the list to the documents counted in the banner: returned for material and, where
  // scopes are offered, started by the user. The scope is left alone when the switch is not shown.
  function showReturned() {
    setStatuses(['supplement']);
    if (hasScopes) setScope('mine');
  }

  // Closes the sheet before navigating, so it is not still open when the user comes back. The kind
  // and channel travel in the address, from which the new form builds its draft.
  function start({ kind, channel }: FinanceStartChoice) {
    setChoosing(false);
    nav.push(`/work/finance/document-new${workQs({ kind, channel })}`);
  }

  // The empty state looks at the scoped rows, so it also appears when documents were loaded but
  // none belong to the chosen scope.
  return (
    <WorkScreen
      raw
      title={TITLE}
      right={choices.length > 0 && <HeaderAction icon="add" label="新建" onPress={() => setChoosing(true)} />}
    >
      <View style={styles.head}>
        {hasScopes && <Segmented<FinanceListScope> options={SCOPES} value={scope} onChange={setScope} />}
        <StatusChips statuses={statuses} onChange={setStatuses} />
        {returned > 0 && <ReturnedBanner count={returned} onPress={showReturned} />}
        <QueryState query={query} empty={rows.length === 0} />
      </View>
      <List
        data={rows}
        keyExtractor={({ id }) => String(id)}
        renderItem={({ item }) => <DocumentCard document={item} onOpen={() => setSelectedId(item.id)} />}
        gap={10}
        refreshing={query.refreshing}
        onRefresh={query.refresh}
        contentContainerStyle={styles.rows}
      />
      {selected && (
        <DocumentDetail
          key={selected.id}
          document={selected}
          rights={rights}
          onClose={() => setSelectedId(null)}
          reload={() => query.reload().then(isSelectedGone)}
        />
      )}
      <StartSheet visible={choosing} choices={choices} onChoose={start} onClose={() => setChoosing(false)} />
    </WorkScreen>
  );
}

/**
 * Several statuses can be active at once, and each chip adds or removes its own key. The first
 * chip stands for no restriction: it is selected when the array is empty, and pressing it clears
 * the rest.
 */
function StatusChips({ statuses, onChange }: { statuses: string[]; onChange: (statuses: string[]) => void }) {
  return (
    <ChipRow>
      <Chip size="sm" label="全部状态" selected={statuses.length === 0} onPress={() => onChange([])} />
      {Object.entries(FINANCE_STATUS_LABELS).map(([key, label]) => (
        <Chip
          key={key}
          checkbox
          size="sm"
          label={label}
          selected={statuses.includes(key)}
          onPress={() => onChange(toggleOption(statuses, key))}
        />
      ))}
    </ChipRow>
  );
}

/**
 * The whole banner is the button, so the link-styled text at its end needs no handler of its own.
 * The caller shows it just for a count above zero.
 */
function ReturnedBanner({ count, onPress }: { count: number; onPress: () => void }) {
  return (
    <Pressable role="button" onPress={onPress} style={styles.banner}>
      <Text style={styles.bannerText}>
        {`你有 ${formatNumber(count)} 张单据被退回待补材料，补完后回到原节点继续审批`}
      </Text>
      <Text style={textStyles.link}>查看</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  head: { gap: spacing.sm, padding: spacing.md, paddingBottom: spacing.sm },
  rows: { paddingHorizontal: spacing.md, paddingBottom: spacing.lg },
  banner: {
    ...blockStyles.row,
    padding: spacing.md,
    borderRadius: radius.md,
    backgroundColor: HR_TONES.orange.fill,
  },
  bannerText: { ...textStyles.detail, flex: 1, lineHeight: 20, color: HR_TONES.orange.ink },
});
