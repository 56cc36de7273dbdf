/*
 * Shows one scheduled lesson of a venue and lets the user sign up, chat, call or share. Three
 * loads run side by side: the lesson's detail, the venue, and the place the user may already hold.
 * The handed-over listing, the detail and the venue's name are merged into one lesson object that
 * feeds the price, the body, the button and the sign-up form. Whether a place is held decides if
 * the main button opens that place or the form.
 */
import { router } from 'expo-router';
import { StyleSheet } from 'react-native';

import { LessonBody } from '@/components/course/LessonBody';
import { PriceBlock } from '@/components/course/PriceBlock';
import { SignUpSheet } from '@/components/course/SignUpSheet';
import {
  AppHeader,
  BarAction,
  BottomBar,
  Button,
  IconButton,
  Loading,
  Placeholder,
  RetryLine,
  Screen,
  showAlert,
} from '@/components/ui';
import { VenuePageButton } from '@/components/venue/VenuePageButton';
import { handOverChat } from '@/lib/chat/target';
import { getScheduleDetail } from '@/lib/course/api';
import { lessonButton, lessonPriceText, lessonView, ownPlaceHref } from '@/lib/course/lessonView';
import { findOwnPlace } from '@/lib/course/signUp';
import type { CourseListing } from '@/lib/course/types';
import { useLessonSignUp } from '@/lib/course/useLessonSignUp';
import { dial } from '@/lib/device/dial';
import { useNow } from '@/lib/load/useNow';
import { useLoad } from '@/lib/load/useLoad';
import { takeHandoff } from '@/lib/navigation/handoff';
import { useScreenParams } from '@/lib/navigation/pane';
import { ordersChanged } from '@/lib/orders/changes';
import { num } from '@/lib/read/fields';
import { requireAuth, useAuthStore } from '@/lib/session/authStore';
import { shareCourse } from '@/lib/share/shares';
import { getStadiumDetail } from '@/lib/venue/api';

const TITLE = '课程详情';

export default function CourseDetailScreen() {
  const { id, sid } = useScreenParams();
  const scheduleId = num(id);
  const listed = takeHandoff<CourseListing>(`course:${scheduleId}`) ?? {};
  // `||` lets a 0 fall through, where `??` would keep it. The route's id comes first, then the
  // listing's, and a final 0 means the venue is unknown, which ends in the placeholder.
  const stadiumId = num(sid) || listed.stadiumId || 0;

  const detail = useLoad(() => getScheduleDetail(scheduleId, stadiumId), [scheduleId, stadiumId], {
    enabled: scheduleId > 0 && stadiumId > 0,
  });
  const store = useLoad(() => getStadiumDetail(stadiumId), [stadiumId], { enabled: stadiumId > 0 });
  const userId = useAuthStore((state) => state.user?.userId);
  // The user's id is among the dependencies because the answer belongs to the account: signing in
  // or switching user asks again. A signed-out visitor causes no request, and an order change
  // reloads it, so a fresh sign-up shows on the button.
  const own = useLoad(() => findOwnPlace(stadiumId, scheduleId), [scheduleId, stadiumId, userId], {
    enabled: !!userId && scheduleId > 0 && stadiumId > 0,
    reloadOn: ordersChanged,
  });
  // The empty object lets the fields be read as undefined until the venue has loaded.
  const { businessId, phone, clubName, clubLogo, name: storeName } = store.data ?? {};
  const lesson = lessonView(listed, detail.data, storeName);
  const form = useLessonSignUp(stadiumId, scheduleId, lesson, detail.reload);

  // Sign-in is checked before the business id, so a signed-out visitor does not get as far as the
  // notice about a venue without chat.
  function openChat() {
    if (!requireAuth()) return;
    if (!businessId) return void showAlert('提示', '该商家暂不可在线咨询');
    router.push(handOverChat({ role: 'business', businessId, stadiumId }, storeName ?? ''));
  }
  const call = () => (phone ? dial(phone) : showAlert('提示', '暂无联系电话'));
  const share = () =>
    shareCourse({ scheduleId, stadiumId, title: lesson.title, coverUrl: lesson.cover || undefined });

  // The time is passed in from a hook, so the button can change while the page stays open, for
  // instance around the start of the lesson.
  const button = lessonButton(lesson, useNow(10_000, lesson.startMs), own.data);
  // A held place leads to its own page, so the form is not opened a second time for the same
  // lesson.
  const onPress = () => (own.data ? router.push(ownPlaceHref(own.data, stadiumId)) : form.openConfirm());
  // The main button waits for a price and for the check of the user's own place; before that, a
  // press could open the form for someone already signed up. The spread follows `disabled`, so a
  // value of that name from `lessonButton` takes precedence.
  const bar = (
    <BottomBar row style={styles.bar}>
      <PriceBlock price={lessonPriceText(lesson)} below="每节" />
      <BarAction
        label="咨询"
        icon="chatbubble-ellipses-outline"
        disabled={store.loading}
        onPress={openChat}
      />
      <BarAction label="电话" icon="call-outline" disabled={store.loading} onPress={call} />
      <Button size="lg" disabled={lesson.price === undefined || own.loading} {...button} onPress={onPress} />
    </BottomBar>
  );

  // Without either id the detail is not requested, so the zero checks are what bring up the
  // placeholder in that case.
  if (detail.missing || scheduleId === 0 || stadiumId === 0) {
    return (
      <Screen header={<AppHeader back title={TITLE} />}>
        <Placeholder load={detail} empty={{ icon: 'school-outline', title: '课程不存在或已下架' }} />
      </Screen>
    );
  }
  return (
    <Screen
      scroll
      header={
        <AppHeader
          back
          title={TITLE}
          right={
            <>
              <VenuePageButton venueId={stadiumId} day={lesson.date} />
              <IconButton icon="share-social-outline" label="分享" onPress={share} />
            </>
          }
        />
      }
      footer={bar}
    >
      {!!detail.error && <RetryLine error={detail.error} onRetry={detail.reload} />}
      <LessonBody
        lesson={lesson}
        detail={detail.data}
        loading={detail.loading}
        sportType={listed.sportType}
        clubName={clubName}
        clubLogo={clubLogo}
      />
      {detail.loading && <Loading />}
      <SignUpSheet form={form} lesson={lesson} stadiumId={stadiumId} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  // On a zoomed page the button may need a line of its own.
  bar: { flexWrap: 'wrap', justifyContent: 'flex-end', gap: 0 },
});
