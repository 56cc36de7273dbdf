/*
 * Decides what the play form opens with. Without an `id` in the route the editor starts at once
 * from an empty form; with one, the play is loaded first and turned into form values. Until there
 * is a play to edit, the screen shows a spinner, or the failure with a retry button.
 */
import { Button, Empty, Loading } from '@/components/ui';
import { AfterRights } from '@/components/work/core/ScreenGate';
import { useToday, WorkScreen, ymd } from '@/components/work/kit';
import { useLoad } from '@/lib/load/useLoad';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import { namedDay } from '@/lib/work/kit/dates';
import { emptyPlayForm, playFormFromPlan } from '@/lib/work/plays/form';
import { findPlay } from '@/lib/work/plays/usePlay';
import { useListStore } from '@/lib/workSession/useWorkScope';

import { PlayEditor } from './PlayEditor';

const NOT_FOUND = '没有找到这个约球，可能已被删除或不在你的门店范围内';

/** With an `id` it changes that play, and without one it opens a new one. */
export const PlayFormScreen = () => (
  <AfterRights>
    <PlayForm />
  </AfterRights>
);

/**
 * Kept apart from the exported screen so that its hooks, and with them the request, start only
 * when `AfterRights` mounts it.
 */
function PlayForm() {
  const params = useScreenParams();
  const [stadiumId] = useListStore(routeId(params.stadiumId) ?? undefined);
  const today = ymd(useToday());
  // Tests only whether an `id` is present, so one that cannot be read still counts as an edit and
  // does not open a blank form.
  const editing = params.id !== undefined;
  const title = editing ? '修改约球' : '添加约球';

  // Read once and never from a cache: nothing may replace what is being typed.
  const play = useLoad(
    () => findPlay(routeId(params.id), params.date, routeId(params.stadiumId)),
    [params.id, params.date, params.stadiumId],
    { enabled: editing, fallbackError: '约球加载失败' },
  );

  if (!editing) {
    return <PlayEditor title={title} initial={emptyPlayForm(stadiumId, namedDay(params.date, today))} />;
  }
  // The editor copies `initial` into its state when it mounts, so it must not be rendered before
  // the play is there.
  if (play.data) {
    return <PlayEditor title={title} initial={playFormFromPlan(play.data)} plan={play.data} />;
  }
  // Reached only when editing without data. A retry shows the spinner again, and an empty error
  // means that the request succeeded but found no play.
  return (
    <WorkScreen title={title}>
      {play.loading || play.refreshing ? (
        <Loading />
      ) : (
        <Empty icon={play.error ? 'cloud-offline-outline' : 'people-outline'} title={play.error || NOT_FOUND}>
          <Button title="重试" variant="outline" size="sm" onPress={play.refresh} />
        </Empty>
      )}
    </WorkScreen>
  );
}
