import { Button, Empty, Loading } from '@/components/ui';
import { Hint, useToday, WorkScreen, ymd } from '@/components/work/kit';
import { useLoad } from '@/lib/load/useLoad';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import { emptyPlayForm, playFormFromPlan } from '@/lib/work/plays/form';
import { findPlay, usePlayRights } from '@/lib/work/plays/usePlay';
import { useWorkStore } from '@/lib/workSession/workStore';

import { PlayEditor } from './PlayEditor';

const NOT_FOUND = '没有找到这个约球，可能已被删除或不在你的门店范围内';

/** With an `id` it changes that play, and without one it opens a new one. */
export function PlayFormScreen() {
  const params = useScreenParams();
  const rights = usePlayRights();
  const rightsKnown = useWorkStore((s) => s.access !== null);
  const currentStore = useWorkStore((s) => s.stadiumId);
  const today = ymd(useToday());
  const editing = params.id !== undefined;
  const title = editing ? '修改约球' : '添加约球';
  const allowed = editing ? rights.edit : rights.create;

  // Read once and never from a cache: nothing may replace what is being typed.
  const play = useLoad(
    () => findPlay(routeId(params.id), params.date, routeId(params.stadiumId)),
    [params.id, params.date, params.stadiumId],
    { enabled: editing && allowed, fallbackError: '约球加载失败' },
  );

  if (allowed && !editing) {
    return (
      <PlayEditor title={title} initial={emptyPlayForm(routeId(params.stadiumId) ?? currentStore, today)} />
    );
  }
  if (allowed && play.data) {
    return <PlayEditor title={title} initial={playFormFromPlan(play.data)} plan={play.data} />;
  }
  return (
    <WorkScreen title={title}>
      {!rightsKnown || play.loading || play.refreshing ? (
        <Loading />
      ) : allowed ? (
        <Empty icon={play.error ? 'cloud-offline-outline' : 'people-outline'} title={play.error || NOT_FOUND}>
          <Button title="重试" variant="outline" size="sm" onPress={play.refresh} />
        </Empty>
      ) : (
        <Hint>{`当前账号没有${editing ? '修改' : '创建'}约球的权限`}</Hint>
      )}
    </WorkScreen>
  );
}
