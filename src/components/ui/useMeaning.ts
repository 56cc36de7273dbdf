import { useState } from 'react';

import { SIGNED_NUMBER } from '@/lib/device/keyboard';
import { fitted, numberText, PHONE_LENGTH, phoneDigits } from '@/lib/format/text';

import type { InputProps } from './InputProps';

const NUMBER_KEYS: readonly unknown[] = ['numeric', 'decimal', 'number-pad', 'decimal-pad', SIGNED_NUMBER];

/**
 * Hands on what somebody means, however they wrote or pasted it. What they typed stays in sight until they leave the
 * field: changed under a keyboard that is still putting a word together, its letters would double.
 */
export function useMeaning({ phone, meaning, ...input }: InputProps): InputProps {
  const { value, onChangeText, onBlur, maxLength = Infinity } = input;
  const [typed, setTyped] = useState('');

  const hasNumberKeys = NUMBER_KEYS.includes(input.inputMode ?? input.keyboardType);
  const read = phone ? phoneDigits : (meaning ?? (hasNumberKeys && numberText));
  if (!read) return input;
  return {
    ...input,
    ...(phone && { inputMode: 'tel' }),
    // It would cut a pasted text before its blanks are removed.
    maxLength: undefined,
    value: read(typed) === value ? typed : value,
    onChangeText(text) {
      setTyped(text);
      onChangeText?.(fitted(read(text), phone ? PHONE_LENGTH : maxLength, value));
    },
    onBlur(event) {
      setTyped('');
      onBlur?.(event);
    },
  };
}
