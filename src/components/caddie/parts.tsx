// What the caddie screens share.

import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { PlaceLine } from '@/components/location/PlaceLine';
import {
  AppHeader,
  Block,
  BottomBar,
  Card,
  colors,
  Empty,
  Icon,
  radius,
  Screen,
  spacing,
  textStyles,
  type IconName,
} from '@/components/ui';
import { centToPrice } from '@/lib/caddie/labels';
import type { Portrait } from '@/lib/caddie/types';

import { CaddiePortrait } from './CaddiePortrait';

export function CaddieNotFound({ title, icon }: { title: string; icon: IconName }) {
  return (
    <Screen header={<AppHeader back title={title} />}>
      <Empty icon={icon} title="没有找到这个球童" text="返回列表重新选择" />
    </Screen>
  );
}

export function Section({ title, hint, children }: { title: string; hint?: string; children: ReactNode }) {
  return (
    <Block title={title} aside={!!hint && <Text style={textStyles.captionFaint}>{hint}</Text>}>
      {children}
    </Block>
  );
}

interface CaddieCardProps {
  portrait: Portrait;
  size: number;
  name: string;
  place: string;
  /** Stands at the right. */
  children: ReactNode;
}

export function CaddieCard({ portrait, size, name, place, children }: CaddieCardProps) {
  return (
    <Card padded style={styles.row}>
      <CaddiePortrait portrait={portrait} size={size} />
      <View style={styles.texts}>
        <Text style={textStyles.heading}>{name}</Text>
        <PlaceLine>{place}</PlaceLine>
      </View>
      {children}
    </Card>
  );
}

export function HourlyPrice({ cents }: { cents: number }) {
  return (
    <View style={styles.hourly}>
      <Text style={styles.hourlyAmount}>{centToPrice(cents)}</Text>
      <Text style={textStyles.microFaint}>/小时</Text>
    </View>
  );
}

export function Amount({ cents, large }: { cents: number; large?: boolean }) {
  return (
    <Text style={[large ? textStyles.display : textStyles.figure, styles.accent]}>{centToPrice(cents)}</Text>
  );
}

export function AmountCard({
  label,
  cents,
  children,
}: {
  label: string;
  cents: number;
  children: ReactNode;
}) {
  return (
    <Card padded style={styles.row}>
      <View style={styles.texts}>
        <Text style={textStyles.captionMuted}>{label}</Text>
        <Amount cents={cents} large />
      </View>
      {children}
    </Card>
  );
}

/** What is to be paid at the left, and the button that goes on at the right. */
export function PriceBar({ button, children }: { button: ReactNode; children: ReactNode }) {
  return (
    <BottomBar row>
      <View style={styles.price}>{children}</View>
      <View style={styles.button}>{button}</View>
    </BottomBar>
  );
}

export function IconDisc({ icon, plain }: { icon: IconName; plain?: boolean }) {
  return (
    <View style={[styles.disc, { backgroundColor: plain ? colors.surfaceAlt : colors.primarySoft }]}>
      <Icon name={icon} size={15} color={plain ? colors.inkSecondary : colors.primary} />
    </View>
  );
}

export function InfoRow({
  icon,
  label,
  value,
  last,
}: {
  icon?: IconName;
  label: string;
  value: string;
  last?: boolean;
}) {
  return (
    <View style={[styles.info, !last && styles.divided]}>
      {icon && <IconDisc icon={icon} />}
      <Text style={[textStyles.detailMuted, { width: icon ? 70 : 90 }]}>{label}</Text>
      <Text selectable numberOfLines={2} style={styles.value}>
        {value}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1, gap: spacing.xs },
  accent: { color: colors.accent },
  hourly: { alignItems: 'flex-end' },
  hourlyAmount: { ...textStyles.heading, color: colors.accent },
  price: { flex: 1 },
  button: { minWidth: 124 },
  disc: { width: 28, height: 28, alignItems: 'center', justifyContent: 'center', borderRadius: radius.pill },
  info: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  divided: {
    paddingBottom: spacing.md,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
  },
  value: { ...textStyles.label, flex: 1, textAlign: 'right' },
});
