/*
 * Opens one tournament for editing. The record is looked up by id in the full tournament list, and
 * its entries are loaded beside it. A tournament that may not be edited gets a notice, any other
 * goes to the form.
 */
import { Empty } from '@/components/ui';
import { MissingRecord, WorkflowScope, WorkScreen } from '@/components/work/kit';
import { EditForm } from '@/components/work/tournaments/EditForm';
import { useScreenParams } from '@/lib/navigation/pane';
import * as businessApi from '@/lib/work/facades/businessApi';
import { NO_TOURNAMENT } from '@/lib/work/tournaments/labels';
import { countEntries, findTournament, tournamentEditable } from '@/lib/work/tournaments/rules';
import { notEditableText } from '@/lib/work/tournaments/texts';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

export default function TournamentEditScreen() {
  // The id is also the key of Editor, so another tournament mounts a fresh form instead of
  // inheriting the fields of the last one.
  const { id = '' } = useScreenParams();
  return (
    <WorkflowScope>
      <Editor key={id} id={id} />
    </WorkflowScope>
  );
}

function Editor({ id }: { id: string }) {
  const list = useWorkQuery(businessApi.tournaments, []);
  const entries = useWorkQuery(businessApi.tournamentEntries, [id], { enabled: !!id });
  const t = findTournament(list.data, id);

  // Covers a record not found and a record whose entries are on their way. In the second case
  // loading is forced on, or the finished list would make it look missing.
  if (!t || entries.loading) {
    return (
      <MissingRecord
        title="编辑比赛"
        load={{ ...list, loading: list.loading || !!t }}
        empty={NO_TOURNAMENT}
      />
    );
  }
  if (!tournamentEditable(t)) {
    return (
      <WorkScreen title="编辑比赛" subtitle={t.name}>
        <Empty icon="lock-closed-outline" title="这场比赛现在不能编辑" text={notEditableText(t)} />
      </WorkScreen>
    );
  }
  // A failed entries query doesn't block the form. The count is then null for unknown, since 0
  // would claim that nobody has entered.
  return (
    <EditForm
      t={t}
      liveCount={entries.data && !entries.error ? countEntries(entries.data).live : null}
      onConflict={() => Promise.all([entries.reload(), list.reload()])}
    />
  );
}
