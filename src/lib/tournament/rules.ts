import { hasEnded } from './entries';
import {
  SignupMode,
  TournamentStatus,
  type TournamentDetail,
  type TournamentEvent,
  type TournamentListItem,
} from './types';

export interface SignupGate {
  enabled: boolean;
  label: string;
  hint?: string;
}

const CLOSED_LABEL: Record<number, string> = {
  [TournamentStatus.SignupEnd]: '报名已截止',
  [TournamentStatus.Drawing]: '报名已截止',
  [TournamentStatus.Ongoing]: '比赛进行中',
  [TournamentStatus.Finished]: '赛事已结束',
  [TournamentStatus.Cancelled]: '赛事已取消',
};

/** The tournament's own sign-up button. It depends neither on its events' sign-up times nor on the member's entries. */
export function signupGate({ signupMode, externalSignupUrl, status }: TournamentDetail): SignupGate {
  const askOrganizer = { enabled: false, hint: '请按赛事说明联系主办方报名' };
  if (signupMode === SignupMode.External) {
    const onTheirSite = { enabled: true, hint: '该赛事在主办方站点报名' };
    return { label: '站外报名', ...(externalSignupUrl ? onTheirSite : askOrganizer) };
  }
  if (signupMode === SignupMode.Offline) return { label: '线下报名', ...askOrganizer };
  if (status === TournamentStatus.Signup) return { enabled: true, label: '立即报名' };
  return { enabled: false, label: CLOSED_LABEL[status] ?? '暂不可报名' };
}

const isEntered = ({ myEntryId, myEntryStatus }: TournamentEvent) =>
  myEntryId > 0 && !hasEnded({ status: myEntryStatus });

/** An entry that was cancelled or turned down leaves the event open to another. */
export function eventGate(event: TournamentEvent): SignupGate {
  if (isEntered(event)) return { enabled: false, label: '已报名' };
  if (event.signupOpen) return { enabled: true, label: '报名' };
  return { enabled: false, label: event.signupClosed ? '报名已结束' : '未开始报名' };
}

export const signsUpElsewhere = ({ signupMode }: TournamentDetail) => signupMode === SignupMode.External;

/** Whether the member takes part, or has asked to. */
export const hasOwnEntry = ({ events }: TournamentDetail) => events.some(isEntered);

export const isCancelled = ({ status }: TournamentListItem) => status === TournamentStatus.Cancelled;

const BANNER = { width: 360, height: 176 };
export const BANNER_MARGIN = 8;
export const NARROW_FRAME = 440;

/** On a wide frame the next of several banners shows its edge. */
export function bannerSize(frameWidth: number, count: number) {
  if (frameWidth <= NARROW_FRAME) return BANNER;
  const width = count > 1 ? Math.round(frameWidth * 0.86) : frameWidth - 2 * BANNER_MARGIN;
  return { width, height: Math.round((width * BANNER.height) / BANNER.width) };
}
