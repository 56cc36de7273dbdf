/*
 * Lists the member's lesson orders under tabs and opens the check-in code for an order. One
 * request brings the orders, and the tabs filter that loaded list, so changing tabs asks for
 * nothing new. The order being signed is kept in state and decides whether the code's modal
 * exists.
 */
import { router } from 'expo-router';
import { useState } from 'react';

import { CheckinQrModal } from '@/components/checkin/CheckinQrModal';
import { CourseOrderCard } from '@/components/course/CourseOrderCard';
import { withSignIn } from '@/components/session/withSignIn';
import { AppHeader, Button, LoadFace, Screen, Segmented } from '@/components/ui';
import { listAllMyCourses } from '@/lib/course/ordersApi';
import { COURSE_TABS, ordersInTab, unixSeconds, type CourseTab } from '@/lib/course/rules';
import type { CourseOrder } from '@/lib/course/types';
import { useCourseOrderActions } from '@/lib/course/useCourseOrderActions';
import { useLoad } from '@/lib/load/useLoad';
import { useNow } from '@/lib/load/useNow';
import { useScreenParams } from '@/lib/navigation/pane';
import { ordersChanged } from '@/lib/orders/changes';
import { num } from '@/lib/read/fields';

const TITLE = '我的课程';

function MyCoursesScreen() {
  const stadiumId = num(useScreenParams().sid);
  // An ordersChanged announcement, such as the one made by a submitted review, loads the list
  // again.
  const load = useLoad(() => listAllMyCourses(stadiumId), [stadiumId], { reloadOn: ordersChanged });
  const actions = useCourseOrderActions();
  // One `now` is handed to all the cards, so that they judge the time alike.
  const now = unixSeconds(useNow(10_000));
  const [tab, setTab] = useState<CourseTab>('2');
  // Null means no modal. Holding the whole order gives the modal both ids it needs.
  const [signing, setSigning] = useState<CourseOrder | null>(null);
  const browse = <Button title="去约课" onPress={() => router.push('/course/browse')} />;

  // Emptiness is judged by the tab, not the whole list: five orders with none in the chosen tab
  // still show the empty face and its booking button. The modal stands outside LoadFace, so what
  // LoadFace shows during the reload after signing does not unmount it; closing it is a separate
  // event that clears `signing`.
  return (
    <Screen
      scroll
      header={<AppHeader back title={TITLE} />}
      refreshing={load.refreshing}
      onRefresh={load.refresh}
    >
      <Segmented options={COURSE_TABS} value={tab} onChange={setTab} />
      <LoadFace
        load={load}
        isEmpty={(orders) => ordersInTab(orders, tab).length === 0}
        empty={{ icon: 'calendar-outline', title: '暂无课程', children: browse }}
      >
        {(orders) =>
          ordersInTab(orders, tab).map((order) => (
            <CourseOrderCard
              key={`${order.stadiumId}-${order.orderId}`}
              order={order}
              now={now}
              actions={actions}
              onSign={() => setSigning(order)}
            />
          ))
        }
      </LoadFace>
      {signing && (
        <CheckinQrModal
          visible
          kind="edu"
          title="课程签到"
          stadiumId={signing.stadiumId}
          orderId={signing.orderId}
          onSigned={load.reload}
          onClose={() => setSigning(null)}
        />
      )}
    </Screen>
  );
}

export default withSignIn(TITLE, MyCoursesScreen);
