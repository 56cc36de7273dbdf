/*
 * Lists the records of one section in a sheet and offers what can be done with each: open a screen
 * or a link, share a contract for signing, or forward an invitation. The rows are passed in and
 * nothing is fetched here. Contracts and forwarding go back to the parent, which closes this sheet
 * and opens the next, while screens are reached directly after closing it.
 */
import { router } from 'expo-router';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Button, font, Sheet, spacing, textStyles } from '@/components/ui';
import { Hint } from '@/components/work/kit';
import { ReportNotice } from '@/components/work/reports/ReportLines';
import { openLink } from '@/lib/device/openLink';
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { signedYuanText } from '@/lib/work/home/advisor/results';
import { MOST_SECTION_ROWS, rowTarget, sectionLook, type RowTarget } from '@/lib/work/home/advisor/sections';
import type { SalesTodayRow, SalesTodaySection } from '@/lib/work/home/today';

import { sheetRowStyles as rowStyles } from './sheetRowStyles';

interface SectionSheetProps {
  section: SalesTodaySection;
  /**
   * True while the parent fetches a contract. It disables the share button of every row, not just
   * the pressed one.
   */
  fetchingContract: boolean;
  onContract: (id: number) => void;
  onForward: (row: SalesTodayRow) => void;
  onClose: () => void;
}

/** The records that a tile of the advisor's day counts. */
export function SectionSheet({
  section,
  fetchingContract,
  onContract,
  onForward,
  onClose,
}: SectionSheetProps) {
  const { key, label, description, value, rows } = section;
  // The look belongs to the section, so its hint is repeated under each row, and its route decides
  // whether the sheet has a footer button.
  const { route, rowHint } = sectionLook(key);

  // The sheet is closed before the push. The screen below can stay mounted, and the sheet would
  // otherwise still be open when the user comes back.
  function leaveFor(href: string) {
    onClose();
    router.push(href);
  }

  // A contract leaves the sheet open, because the parent must fetch it first and may find nothing
  // to sign. A link does not close the sheet either.
  function open(target: RowTarget, id: number) {
    if (target.kind === 'contract') onContract(id);
    else if (target.kind === 'screen') leaveFor(target.route);
    else void openLink(target.url);
  }

  // A store name is added only where it differs from the title, so it is not read twice. A null
  // amount leaves its place out, while a zero is shown. The forward button depends on shareUrl
  // alone and can appear beside any target.
  function lineOf(row: SalesTodayRow, index: number) {
    const { id, title, stadiumName, detail, amount, shareUrl } = row;
    // Without a target the row is disabled and has no button role, so screen readers do not
    // announce something that cannot be pressed. A contract row can be tapped as a whole or
    // through its button; both call onContract.
    const target = rowTarget(key, row);
    return (
      <View key={index} role="listitem" style={rowStyles.row}>
        <Pressable
          role={target ? 'button' : undefined}
          disabled={!target}
          onPress={() => target && open(target, id)}
          style={rowStyles.texts}
        >
          <Text style={textStyles.label}>
            {title}
            {!!stadiumName && stadiumName !== title && <Text style={styles.store}>{`  ${stadiumName}`}</Text>}
          </Text>
          <Text style={textStyles.captionMuted}>{joined([detail, rowHint])}</Text>
        </Pressable>
        {amount !== null && (
          <Text style={[textStyles.labelBold, amount < 0 && rowStyles.negative]}>
            {signedYuanText(amount)}
          </Text>
        )}
        {target?.kind === 'contract' && (
          <Button
            size="sm"
            variant="outline"
            title={fetchingContract ? '加载中' : '分享签署'}
            disabled={fetchingContract}
            onPress={() => onContract(id)}
          />
        )}
        {!!shareUrl && (
          <Button
            size="sm"
            variant="outline"
            icon="share-social-outline"
            title="转发"
            onPress={() => onForward(row)}
          />
        )}
      </View>
    );
  }

  // An empty list is explained by the value: null means the section is not open, anything else
  // that nothing is waiting. Longer lists are cut at MOST_SECTION_ROWS, and the hint with the full
  // count appears only when rows were dropped, not when the list just fills the limit.
  return (
    <Sheet
      visible
      placement="center"
      maxHeightRatio={0.85}
      title={label}
      footer={
        route && <Button fullWidth title="去处理" icon="arrow-forward" onPress={() => leaveFor(route)} />
      }
      onClose={onClose}
    >
      <Hint lines={0} style={styles.description}>
        {description}
      </Hint>
      {rows.length === 0 && (
        <ReportNotice text={value === null ? '赛事未开放，暂不统计名额' : '当前暂无需要处理的记录'} />
      )}
      <View role="list">{rows.slice(0, MOST_SECTION_ROWS).map(lineOf)}</View>
      {rows.length > MOST_SECTION_ROWS && (
        <Hint>{`仅显示前 ${MOST_SECTION_ROWS} 条，共 ${formatNumber(rows.length)} 条`}</Hint>
      )}
    </Sheet>
  );
}

const styles = StyleSheet.create({
  description: { marginBottom: spacing.sm },
  store: { ...textStyles.microFaint, fontWeight: font.weight.regular },
});
