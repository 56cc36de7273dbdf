import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Card, spacing, TextField, textStyles, useOneColumn, type TextFieldProps } from '@/components/ui';

import { withoutStar } from './formPickers';
import { Hint } from './frame/Hint';
import { PickRowLabel } from './frame/PickRow';

/** A form's draft, and the way to change some of its fields. */
export interface Editing<Form> {
  form: Form;
  change: (fields: Partial<Form>) => void;
}

type TypedKey<Form> = { [Key in keyof Form]: Form[Key] extends string ? Key : never }[keyof Form];

/** The properties that tie an input to a field of the draft: for any text, whole numbers or decimals. */
export function inputsOf<Form>({ form, change }: Editing<Form>) {
  const bind = (keyboardType?: TextFieldProps['keyboardType']) => (key: TypedKey<Form>) => ({
    keyboardType,
    value: String(form[key]),
    onChangeText: (text: string) => change({ [key]: text } as Partial<Form>),
  });
  return { bound: bind(), whole: bind('number-pad'), decimal: bind('decimal-pad') };
}

export const FormCard = ({ children }: { children: ReactNode }) => (
  <Card padded style={styles.card}>
    {children}
  </Card>
);

/** "价格 *（元）" is the name, the mark of a required field, and a note. */
function partsOf(label: string) {
  const [marked = '', unit] = label.split(/(?=（[^（]*）$)/);
  const name = withoutStar(marked);
  return { name, required: name !== marked, unit };
}

/** A label over its control. */
export function Labeled({ label, note, children }: { label: string; note?: string; children: ReactNode }) {
  const { name, required, unit } = partsOf(label);
  const aside = note ?? unit;
  return (
    <View style={styles.labeled}>
      <View style={styles.labelLine}>
        <PickRowLabel text={name} required={required} />
        {!!aside && <Text style={textStyles.captionFaint}>{aside}</Text>}
      </View>
      {children}
    </View>
  );
}

export function FormInput({ label, unit, ...input }: TextFieldProps & { label: string; unit?: string }) {
  return (
    <Labeled label={label}>
      <TextField
        accessibilityLabel={partsOf(label).name}
        right={!!unit && <Text style={textStyles.detailMuted}>{unit}</Text>}
        {...input}
      />
    </Labeled>
  );
}

/** Stands close under its field. */
export const FieldHint = (hint: ComponentProps<typeof Hint>) => <Hint {...hint} style={styles.hint} />;

export function SideBySide({ children: [left, right] }: { children: [ReactNode, ReactNode] }) {
  const oneColumn = useOneColumn();
  return (
    <View style={[styles.pair, !oneColumn && styles.columns]}>
      <View style={!oneColumn && styles.half}>{left}</View>
      <View style={!oneColumn && styles.half}>{right}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.md },
  labeled: { gap: 6 },
  labelLine: { flexDirection: 'row', alignItems: 'center' },
  hint: { marginTop: -spacing.sm },
  pair: { gap: spacing.md },
  columns: { flexDirection: 'row' },
  half: { flex: 1 },
});
