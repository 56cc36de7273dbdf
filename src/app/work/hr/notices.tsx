/*
 * Lists the administrative notices and lets those with the create right publish new ones and send
 * reminders. One right, canPublish, steers the header button, the reminders on the cards and the
 * publishing sheet. A published notice reloads the list, while a reminder ends in an alert and
 * leaves the list as it is.
 */
import { showAlert } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { NoticeCard } from '@/components/work/hr/notices/NoticeCard';
import { NoticeSheet } from '@/components/work/hr/notices/NoticeSheet';
import { HeaderAction, QueryState, WorkScreen } from '@/components/work/kit';
import { useOpened } from '@/lib/dialog/useOpened';
import { useAction } from '@/lib/load/useAction';
import { hrApi } from '@/lib/work/hr/hrApi';
import { noticeApi } from '@/lib/work/hr/notices/api';
import { reminderAlert } from '@/lib/work/hr/notices/texts';
import { officeCan } from '@/lib/work/hr/officeRights';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

const TITLE = '行政通知';

export default function NoticesScreen() {
  return (
    <RightsScope>
      <Notices />
    </RightsScope>
  );
}

function Notices() {
  const canPublish = useWorkStore((s) => officeCan(s.access, 'items', 'create'));
  // Just the visibility: the sheet itself stays mounted for as long as canPublish holds.
  const [writing, setWriting] = useOpened(false);
  const query = useWorkQuery(noticeApi.list, [], { cached: true });
  // One action serves all cards. Its running name is compared with the notice's id, which picks
  // out the card that shows the reminder under way.
  const reminding = useAction();

  const remind = (id: number) =>
    reminding.run({
      name: id,
      // The id goes both into the action's name and into the request, so the card marked as busy
      // is the one being reminded.
      request: () => hrApi.remindNotice(id),
      // The alert's arguments come as a list from reminderAlert, and void drops showAlert's
      // result.
      onMade: (outcome) => void showAlert(...reminderAlert(outcome)),
      onError: '提醒没有发出',
    });

  return (
    <WorkScreen
      title={TITLE}
      right={canPublish && <HeaderAction label="发布" icon="add" onPress={() => setWriting(true)} />}
      onRefresh={query.refresh}
      refreshing={query.refreshing}
    >
      <QueryState query={query} empty={query.data?.length === 0} />
      {query.data?.map((notice) => (
        <NoticeCard
          key={notice.id}
          notice={notice}
          canRemind={canPublish}
          reminding={reminding.running === notice.id}
          onRemind={() => remind(notice.id)}
        />
      ))}
      {canPublish && (
        <NoticeSheet visible={writing} onClose={() => setWriting(false)} onPublished={query.reload} />
      )}
    </WorkScreen>
  );
}
