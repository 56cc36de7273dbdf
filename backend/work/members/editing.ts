/*
 * Edits a member's file on behalf of staff. `editFile` has three readers turn the body into
 * changes to the file, to the profile and to the channel, each refusing what is wrong or not
 * allowed. Only then does it write, through the functions for channels and advisors where other
 * records may be involved, and it ends with one line in the file's log. A field that the body does
 * not name stays as it is, while one named with an empty value may be cleared.
 */
import { isDay, today } from '../../core/clock.ts';
import { logOperation } from '../../core/log.ts';
import { memberFiles, type MemberFile } from '../../core/memberFiles.ts';
import { refuse } from '../../core/refusal.ts';
import { isActive, staffMembers } from '../../core/staff.ts';
import type { Input } from '../../http/Input.ts';
import { requireStore, type Acting } from '../../http/rights.ts';
import { isLocked, mayCorrectChannel, moveFileToChannel, requireChannel } from '../leads/channels.ts';
import { assignAdvisor } from '../leads/following.ts';
import { groups } from '../leads/records.ts';
import { changeProfile, PROFILE_TEXTS, STATUS, type Profile } from './records.ts';

const SETTABLE = ['normal', 'disabled', 'blacklisted'] as const;

/** A line of the file's log, in the words that staff read. */
export const logChange = (file: MemberFile, staffId: number, text: string) =>
  logOperation('memberFile', file.id, 'member.change', { staffId, text });

/**
 * The colleague must be active, in the same business, and have the workspace that the role calls
 * for, so a coach without the advisor's workspace cannot become an advisor.
 */
export const requireColleague = ({ business }: Acting, id: number, workspace: 'advisor' | 'coach') =>
  staffMembers.need(
    id,
    (staff) => staff.businessId === business.id && isActive(staff) && staff.workspaces.includes(workspace),
  );

/**
 * Asks whether the field was sent at all, even empty. `has` asks for a value, and the two together
 * tell clearing a field from leaving it alone.
 */
const names = (body: Input, name: string) => name in body.values;

function textIn(body: Input, name: string, most: number): string {
  const text = body.text(name).trim();
  return text.length <= most ? text : refuse(`内容最多 ${most} 个字`);
}

function wholeIn(body: Input, name: string, most: number): number {
  // A missing value becomes NaN, which is no integer and so is refused like a fraction or a
  // negative number.
  const value = body.number(name, NaN);
  return Number.isInteger(value) && value >= 0 && value <= most ? value : refuse(`参数 ${name} 不正确`);
}

/** An empty value clears the relation. */
const idIn = (body: Input, name: string, find: (id: number) => { id: number }) =>
  body.has(name) ? find(body.int(name)).id : null;

function fileChangesIn(body: Input, acting: Acting): Partial<MemberFile> {
  const changes: Partial<MemberFile> = {};
  if (names(body, 'nickname')) changes.name = textIn(body, 'nickname', 50) || refuse('请输入会员姓名');
  if (names(body, 'remark')) changes.remark = textIn(body, 'remark', 255);
  if (names(body, 'status')) {
    changes.state =
      SETTABLE.find((state) => STATUS[state] === body.int('status')) ?? refuse('会员状态不正确');
  }
  if (names(body, 'stadiumId')) {
    changes.storeId = idIn(body, 'stadiumId', (id) => requireStore(acting, id));
    // Staff who are bound to certain stores may move the file among those they can reach, but may
    // not leave it without one.
    if (changes.storeId === null && acting.staff.storeIds) refuse('无权清空归属门店', 403);
  }
  if (names(body, 'advisorId')) {
    if (acting.portal === 'sales') refuse('销售不能修改会员的销售顾问', 403);
    changes.advisorId = idIn(body, 'advisorId', (id) => requireColleague(acting, id, 'advisor'));
  }
  if (names(body, 'coachId')) {
    changes.coachId = idIn(body, 'coachId', (id) => requireColleague(acting, id, 'coach'));
  }
  return changes;
}

function profileChangesIn(body: Input, { business }: Acting): Partial<Profile> {
  const changes: Partial<Profile> = {};
  for (const [name, most] of Object.entries(PROFILE_TEXTS)) {
    if (names(body, name)) changes[name as keyof typeof PROFILE_TEXTS] = textIn(body, name, most);
  }
  // An empty birthday passes, which lets it be cleared. Today is still accepted, tomorrow is not.
  if (changes.birthday && !(isDay(changes.birthday) && changes.birthday <= today())) {
    refuse('请选择正确的生日');
  }
  if (names(body, 'gender')) changes.gender = wholeIn(body, 'gender', 2);
  if (names(body, 'isStudent')) changes.isStudent = wholeIn(body, 'isStudent', 1);
  if (names(body, 'height')) changes.height = wholeIn(body, 'height', 999);
  if (names(body, 'weight')) changes.weight = wholeIn(body, 'weight', 999);
  // The only number here that can be emptied: null takes the age entered by hand away.
  if (names(body, 'age')) changes.manualAge = body.has('age') ? wholeIn(body, 'age', 150) : null;
  if (names(body, 'groupId')) {
    changes.groupId = idIn(body, 'groupId', (id) =>
      groups.need(id, (group) => group.businessId === business.id),
    );
  }
  return changes;
}

function channelIn(body: Input, acting: Acting, file: MemberFile): number | null {
  if (!names(body, 'channelId')) return file.channelId;
  const channelId = idIn(body, 'channelId', (id) => requireChannel(file.businessId, id));
  // Sending the locked channel back unchanged is allowed to everybody; changing or clearing it
  // takes the right to correct.
  if (channelId !== file.channelId && isLocked(file.channelId) && !mayCorrectChannel(acting)) {
    refuse('当前来源渠道已锁定，需要企业管理员、店长或运营负责人来纠错', 403);
  }
  return channelId;
}

const LOGGED_AS: Record<string, string> = {
  nickname: '姓名',
  status: '状态',
  channelId: '来源渠道',
  groupId: '分组',
  stadiumId: '归属门店',
  advisorId: '销售顾问',
  coachId: '教练',
  remark: '备注',
};

/** Changes the fields that the body names, or none of them. */
export function editFile(acting: Acting, file: MemberFile, body: Input) {
  // All three readers run before the first write, so a refusal in the last of them leaves the file
  // untouched.
  const changes = fileChangesIn(body, acting);
  const profileChanges = profileChangesIn(body, acting);
  const channelId = channelIn(body, acting, file);

  // Clearing the channel is not a move: the null is simply written with the other changes below.
  const moves = channelId !== null && channelId !== file.channelId;
  // Must run before the update, while the file still holds the old channel that is passed along.
  const channelCascade = moves ? moveFileToChannel(file, file.channelId, channelId) : null;
  // Undefined means that the advisor was not named. Null does go through, as it takes the advisor
  // away.
  if (changes.advisorId !== undefined) assignAdvisor(file, changes.advisorId);
  memberFiles.update(file, { ...changes, channelId });
  changeProfile(file, profileChanges);

  // The set folds fields that share a label: height and weight together are logged once, as
  // details.
  const changed = new Set(Object.keys(body.values).map((name) => LOGGED_AS[name] ?? '详细资料'));
  if (changed.size > 0) logChange(file, acting.staff.id, `修改${[...changed].join('、')}`);
  return { channelCascade };
}
