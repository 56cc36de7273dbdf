/*
 * Shows the facts of one plan on a card, followed by an excerpt of its operation log and a row of
 * links to related lists. The plan, the log and the right to edit come in as props, while the
 * portal and today's date are read here and decide the status pill, the facts and which links
 * appear. The only state is whether the sheet with the full log is open, and it lives beside the
 * excerpt that opens it.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, font, Sheet, spacing, TextAction, textStyles, useTextWidth } from '@/components/ui';
import { Divider, FilterRow, LinkChip, Pill, useToday } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { logBody, logExcerpt, logLine, logTime, planFacts } from '@/lib/work/plans/detailRules';
import { planLinks } from '@/lib/work/plans/links';
import { planPill } from '@/lib/work/plans/rules';
import type { PlanLogEntry, TeachingPlan } from '@/lib/work/plans/types';
import { useWorkStore } from '@/lib/workSession/workStore';

interface PlanCardProps {
  plan: TeachingPlan;
  storeName?: string;
  /**
   * Both null and an empty array leave the log block out altogether, so its heading never stands
   * above nothing.
   */
  log: readonly PlanLogEntry[] | null;
  mayEdit: boolean;
}

/**
 * The labels share one width so that the values beside them start at the same column. It follows
 * the font size and is rounded up: a size of 14 would give 78.4, hence 79.
 */
const LABEL_WIDTH = Math.ceil(5.6 * font.size.md);

export function PlanCard({ plan, storeName, log, mayEdit }: PlanCardProps) {
  const portal = useWorkStore((s) => s.portal);
  const today = useToday();
  const pill = planPill(portal, plan.status);
  const links = planLinks(plan);
  // Links that do not apply are filtered out before drawing. The waitlist link depends on the plan
  // itself, the trial and feedback links on the coach portal, and the records link is shown in
  // every case.
  const related = [
    { label: '上课记录', href: links.records, shown: true },
    { label: '候补列表', href: links.waitlist, shown: plan.isAlternate },
    { label: '本节体验', href: links.trials, shown: portal === 'coach' },
    { label: '本节反馈', href: links.feedback, shown: portal === 'coach' },
  ].filter(({ shown }) => shown);

  return (
    <Card padded role="group" aria-label="计划信息" style={styles.card}>
      <View style={styles.head}>
        <Text style={styles.name}>{plan.name}</Text>
        {pill && <Pill {...pill} />}
        {mayEdit && (
          <TextAction
            label="修改"
            accessibilityLabel="修改教学计划"
            onPress={() => router.push(links.edit)}
          />
        )}
      </View>
      {planFacts(plan, today, storeName).map((fact) => (
        <Info key={fact.k} {...fact} />
      ))}
      {!!log?.length && <Log log={log} />}

      <Divider />
      <FilterRow style={styles.links}>
        {related.map(({ label, href }) => (
          <LinkChip key={label} label={label} onPress={() => router.push(href)} />
        ))}
      </FilterRow>
    </Card>
  );
}

/**
 * Passes the shared width through a hook, which is why this is a component of its own and not a
 * helper called inside the loop over the facts. The full-width colon is added here, so callers
 * pass the bare label.
 */
function Label({ children }: { children: string }) {
  return <Text style={[styles.label, { width: useTextWidth(LABEL_WIDTH) }]}>{`${children}：`}</Text>;
}

/**
 * An empty value is drawn as a dash, which keeps the row in place and shows that nothing is
 * recorded.
 */
function Info({ k, v }: { k: string; v: string }) {
  return (
    <View style={styles.info}>
      <Label>{k}</Label>
      <Text selectable style={styles.value}>
        {v || '—'}
      </Text>
    </View>
  );
}

/**
 * The button for the full log appears only when the excerpt has left something out. With 8 entries
 * and an excerpt of 3 it offers all 8; when the excerpt already holds every entry, there is no
 * button.
 */
function Log({ log }: { log: readonly PlanLogEntry[] }) {
  const [open, setOpen] = useState(false);
  const excerpt = logExcerpt(log);
  const count = formatNumber(log.length);
  return (
    <>
      <View style={styles.logHead}>
        <Label>操作日志</Label>
        {excerpt.length < log.length && (
          <TextAction
            label={`全部 ${count} 条 ›`}
            accessibilityLabel={`查看全部 ${count} 条操作日志`}
            onPress={() => setOpen(true)}
          />
        )}
      </View>
      <LogLines entries={excerpt} />
      <Sheet visible={open} placement="center" title="操作日志" onClose={() => setOpen(false)}>
        <View style={styles.fullLog}>
          <LogLines entries={log} />
        </View>
      </Sheet>
    </>
  );
}

/**
 * Serves both the excerpt and the full log, so an entry reads the same in both. The time and name
 * are nested in the outer text to be muted yet wrap with the body, and the label gives screen
 * readers the line as one phrase.
 */
function LogLines({ entries }: { entries: readonly PlanLogEntry[] }) {
  return entries.map((entry) => (
    <Text key={entry.id} selectable accessibilityLabel={logLine(entry)} style={styles.logLine}>
      <Text style={styles.muted}>{`${logTime(entry.createdAt)} ${entry.staffName} `}</Text>
      {logBody(entry)}
    </Text>
  ));
}

const styles = StyleSheet.create({
  card: { gap: spacing.xs },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, marginBottom: spacing.xs },
  name: { ...textStyles.heading, flex: 1 },
  info: { flexDirection: 'row' },
  label: { ...textStyles.detailMuted, lineHeight: 20 },
  value: { ...textStyles.detail, flex: 1, lineHeight: 20 },
  logHead: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  logLine: { ...textStyles.caption, lineHeight: 18 },
  muted: { color: colors.inkTertiary },
  fullLog: { gap: spacing.sm },
  links: { columnGap: spacing.lg },
});
