/*
 * Draws the input that fits one field of a growth template and reports edits through a single
 * onChange. The switch on fieldType chooses the control, and the helpers text, num, texts and
 * record read the untyped value into the shape that control needs. Ratings and radar dimensions
 * share Scale, a row of pressable icons.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Chip, colors, Icon, spacing, TextField, textStyles, type IconName } from '@/components/ui';
import { FilterRow, toggleOption } from '@/components/work/kit';
import { num, record, text, texts } from '@/lib/read/fields';
import type { GrowthTemplateField } from '@/lib/work/coaching/types';

interface FieldInputProps {
  field: GrowthTemplateField;
  /**
   * Its shape depends on the field type: a string for text, number, date, select and rating, a
   * list of options for multiselect, and an object of scores by key for radar.
   */
  value: unknown;
  readOnly: boolean;
  onChange: (value: unknown) => void;
}

export function FieldInput({ field, value, readOnly, onChange }: FieldInputProps) {
  const { fieldType, fieldLabel: label, placeholder, maxValue, options } = field;
  // Shared by the typed inputs. The raw text is reported on each change, so number and date fields
  // also hand up strings, with no parsing here.
  const box = { accessibilityLabel: label, value: text(value), editable: !readOnly, onChangeText: onChange };
  // The chips are not told about readOnly, so the guard sits here: they still show the selection,
  // but a press changes nothing.
  const pick = (picked: unknown) => !readOnly && onChange(picked);

  switch (fieldType) {
    // Both kinds accept several lines; textarea merely starts taller.
    case 'text':
    case 'textarea':
      return (
        <TextField
          {...box}
          multiline
          placeholder={placeholder || '请输入'}
          style={fieldType === 'textarea' && styles.tall}
        />
      );
    case 'number':
      return <TextField {...box} keyboardType="numeric" placeholder={placeholder || '请输入数字'} />;
    case 'date':
      return <TextField {...box} placeholder={placeholder || 'YYYY-MM-DD'} />;
    // A rating is handed up as a string and read back with num. Zero counts as not rated and hides
    // the figure, while 4 with a maximum of 5 shows 4/5.
    case 'rating':
      return (
        <View style={styles.line}>
          <Scale
            label={label}
            look={STARS}
            max={maxValue}
            value={num(value)}
            readOnly={readOnly}
            onPick={(n) => onChange(String(n))}
          />
          {num(value) !== 0 && <Text style={textStyles.detailMuted}>{`${num(value)}/${maxValue}`}</Text>}
        </View>
      );
    // Pressing the selected chip reports the same option again, so a choice can be replaced here
    // but not cleared.
    case 'select':
      return (
        <FilterRow>
          {options.map((option) => (
            <Chip
              key={option}
              size="sm"
              label={option}
              selected={value === option}
              onPress={() => pick(option)}
            />
          ))}
        </FilterRow>
      );
    case 'multiselect':
      return (
        <FilterRow>
          {options.map((option) => (
            <Chip
              key={option}
              checkbox
              size="sm"
              label={option}
              selected={texts(value).includes(option)}
              onPress={() => pick(toggleOption(texts(value), option))}
            />
          ))}
        </FilterRow>
      );
    // Spreading the old record keeps the other dimensions: from { a: 3 }, picking 4 for b reports
    // { a: 3, b: 4 }. Unlike a rating, each score stays a number.
    case 'radar':
      return field.radarDimensions.map(({ key, name, max }) => (
        <View key={key} style={styles.line}>
          <Text style={styles.dimension}>{name}</Text>
          <Scale
            label={name}
            look={DOTS}
            max={max}
            value={num(record(value)[key])}
            readOnly={readOnly}
            onPick={(n) => onChange({ ...record(value), [key]: n })}
          />
        </View>
      ));
    // Nothing here calls onChange, so a value already held by an image or unknown field is left as
    // it is.
    default:
      return (
        <Text style={textStyles.detailFaint}>
          {fieldType === 'image' ? '图片字段请在网页后台上传' : `不支持的字段类型 ${fieldType}`}
        </Text>
      );
  }
}

/**
 * The const assertion keeps the icon a literal; widened to string it would not fit IconName.
 */
const STARS = { icon: 'star', size: 26, tint: colors.star, unit: '星' } as const;
const DOTS = { icon: 'ellipse', size: 19, tint: colors.primary, unit: '分' } as const;

interface ScaleProps {
  label: string;
  look: { icon: IconName; size: number; tint: string; unit: string };
  max: number;
  value: number;
  readOnly: boolean;
  onPick: (value: number) => void;
}

/** Its steps move closer together before they wrap. */
function Scale({ label, look, max, value, readOnly, onPick }: ScaleProps) {
  // Each step may shrink to the bare icon and grow by 6 at most. Five stars of 26 give steps up to
  // 32 and a row up to 160 wide; wrapping starts when even the 26-wide steps do not fit.
  const widest = look.size + 6;
  // Icons are filled up to the value, but just the step equal to it is checked: at 3, three are
  // tinted and the third is the checked radio. Steps start at 1, so a press cannot set 0.
  return (
    <View role="radiogroup" aria-label={label} style={[styles.scale, { maxWidth: max * widest }]}>
      {Array.from({ length: max }, (_, index) => index + 1).map((n) => (
        <Pressable
          key={n}
          role="radio"
          aria-label={`${label} ${n} ${look.unit}`}
          aria-checked={n === value}
          disabled={readOnly}
          onPress={() => onPick(n)}
          style={[styles.step, { flexBasis: look.size, maxWidth: widest }]}
        >
          <Icon name={look.icon} size={look.size} color={n <= value ? look.tint : colors.ratingEmpty} />
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  tall: { minHeight: 110 },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  dimension: { ...textStyles.detailMuted, width: 56 },
  scale: { flex: 1, flexDirection: 'row', flexWrap: 'wrap' },
  step: { flexGrow: 1, alignItems: 'center', paddingVertical: 3 },
});
