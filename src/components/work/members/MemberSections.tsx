/*
 * Shows a member's profile as four folding sections, together with the log and latest follow-up
 * from the member file. The record holds ids, so option lists turn them into names, and
 * `memberDetailSections` makes the rows of three sections from the record and those names. One
 * title in state decides which section is open. The remark button opens a sheet that sits beside
 * the sections, not inside one.
 */
import { useState, type ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Button, colors, Icon, spacing, textStyles } from '@/components/ui';
import {
  FieldLabel,
  Hint,
  humanDateTime,
  KV,
  optionLabel,
  useMemberOptions,
  usePending,
  type LabeledOption,
  useToday,
} from '@/components/work/kit';
import * as membersApi from '@/lib/work/facades/membersApi';
import { followDateText } from '@/lib/work/members/follows';
import { memberDetailSections, memberLeadRows, type ProfileRow } from '@/lib/work/members/profile';
import type { Member } from '@/lib/work/members/types';
import type { MemberFile } from '@/lib/work/members/useMemberFile';

import { RemarkSheet } from './RemarkSheet';

/**
 * With 35 entries loaded, the first 20 are shown and the last 15 are not.
 */
const LOG_LINES = 20;

interface MemberSectionsProps {
  member: Member;
  file: MemberFile;
  canEditRemark: boolean;
}

/** While the list is on its way or could not be read, nothing is known. */
const advisorLabel = (advisors: readonly LabeledOption<number>[], id: number | null) =>
  optionLabel(advisors, id) ?? (id && advisors.length > 0 ? '已不在岗' : undefined);

/** The profile, of which one section at a time is open. */
export function MemberSections({ member, file, canEditRemark }: MemberSectionsProps) {
  const { channelId, groupId, advisorId, coachId } = member;
  // The first argument of each call says whether the member has an id to look up; a list is of no
  // use without one.
  const channels = useMemberOptions(!!channelId, membersApi.channels);
  const groups = useMemberOptions(!!groupId, membersApi.groups);
  const advisors = useMemberOptions(!!advisorId, membersApi.allAdvisors);
  const coaches = useMemberOptions(!!coachId, membersApi.coaches);
  // Holding a title instead of a flag per section means that two can't be open at once. It also
  // means that the titles must differ.
  const [open, setOpen] = useState('');
  // Kept at this level because a folded section unmounts its content, which would take the sheet
  // and its draft along.
  const remark = usePending<string | null>(null);

  // An advisor id missing from a loaded list reads 已不在岗, but with an empty list the name stays
  // undefined, since the id can't be judged yet. If the tags have no data, a failure to read them
  // is put in their place.
  const names = {
    channel: optionLabel(channels.options, channelId),
    group: optionLabel(groups.options, groupId),
    advisor: advisorLabel(advisors.options, advisorId),
    coach: optionLabel(coaches.options, coachId),
    tags: file.tags.data?.map(({ name }) => name) ?? [file.tags.error && '暂时读不到标签'],
  };
  // Taken by position, so a different order from `memberDetailSections` would put the remark
  // button and the log under the wrong headings.
  const [internal, personal, guardian] = memberDetailSections(member, names, useToday());
  // Pressing the open section clears the title. Pressing another one replaces it, which closes the
  // first in the same step.
  const folding = (title: string) => ({
    title,
    isOpen: open === title,
    onPress: () => setOpen(open === title ? '' : title),
  });

  // `remark.open(null)` starts with nothing typed, so the sheet shows the saved remark. The last
  // section is put together here, from the latest follow-up and the rows of the member's lead.
  return (
    <View style={styles.sections}>
      <Section {...folding(internal.title)}>
        <Rows rows={internal.rows} />
        {canEditRemark && (
          <Button
            title={member.remark ? '编辑备注' : '添加备注'}
            variant="outline"
            size="sm"
            onPress={() => remark.open(null)}
            style={styles.below}
          />
        )}
      </Section>
      <Section {...folding(personal.title)}>
        <Rows rows={personal.rows} />
      </Section>
      <Section {...folding(guardian.title)}>
        <Rows rows={guardian.rows} />
        <Log logs={file.logs} />
      </Section>
      <Section {...folding('最近跟进')}>
        <LatestFollow follows={file.follows} />
        <Rows rows={memberLeadRows(member.lead)} />
      </Section>
      <RemarkSheet member={member} remark={remark} />
    </View>
  );
}

interface SectionProps {
  title: string;
  isOpen: boolean;
  onPress: () => void;
  children: ReactNode;
}

/**
 * The content is mounted only while the section is open, so state kept inside it is lost on
 * folding.
 */
function Section({ title, isOpen, onPress, children }: SectionProps) {
  return (
    <View style={styles.section}>
      <Pressable
        role="button"
        aria-label={title}
        aria-expanded={isOpen}
        onPress={onPress}
        style={styles.header}
      >
        <Text style={textStyles.label}>{title}</Text>
        <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size={16} color={colors.inkTertiary} />
      </Pressable>
      {isOpen && <View style={styles.body}>{children}</View>}
    </View>
  );
}

/**
 * The label doubles as the key, so labels must not repeat within one list of rows.
 */
const Rows = ({ rows }: { rows: readonly ProfileRow[] }) =>
  rows.map(({ label, value }) => <KV key={label} k={label} v={value} />);

/**
 * An error replaces the loading and empty hints, but entries already loaded stay below it. An
 * entry without a staff name is put down to 系统.
 */
function Log({ logs: { data, loading, error } }: Pick<MemberFile, 'logs'>) {
  return (
    <View style={[styles.below, styles.log]}>
      <FieldLabel text="操作日志" />
      {!!error && <Hint>暂时读不到操作日志</Hint>}
      {!error && !data?.length && <Hint>{loading ? '加载中…' : '暂无操作日志'}</Hint>}
      {data?.slice(0, LOG_LINES).map(({ id, createdAt, staffName, action }) => (
        <Text key={id} style={textStyles.captionMuted}>
          {`${humanDateTime(createdAt, true)} ${staffName || '系统'} ${action}`}
        </Text>
      ))}
    </View>
  );
}

function LatestFollow({ follows: { data, loading, error } }: Pick<MemberFile, 'follows'>) {
  // Relies on the follow-ups arriving with the newest first. Unlike in the log, an error here
  // hides an entry that is already loaded.
  const latest = data?.[0];
  if (error) return <Hint>暂时读不到跟进记录</Hint>;
  if (!latest) return <Hint>{loading ? '加载中…' : '还没有跟进记录'}</Hint>;
  return (
    <>
      <KV k="上次跟进人" v={latest.userName} />
      <KV k="上次跟进" v={humanDateTime(latest.createdAt, true)} />
      <KV k="下次跟进" v={followDateText(latest.nextFollowAt)} />
      <KV k="跟进内容" v={latest.content} />
    </>
  );
}

/**
 * The container draws the top line and each section only its bottom one, so neighbours share a
 * single line of one colour.
 */
const hairline = { borderColor: colors.border };

const styles = StyleSheet.create({
  sections: { ...hairline, borderTopWidth: StyleSheet.hairlineWidth },
  section: { ...hairline, borderBottomWidth: StyleSheet.hairlineWidth },
  header: { height: 40, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  body: { paddingBottom: spacing.md },
  below: { marginTop: spacing.sm },
  log: { gap: 6 },
});
