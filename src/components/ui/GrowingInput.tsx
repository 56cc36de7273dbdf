import { Platform } from 'react-native';

import type { InputProps } from './InputProps';
import { BareInput } from './TextField';

const IN_BROWSER = Platform.OS === 'web';

interface BrowserKey {
  key: string;
  shiftKey?: boolean;
  isComposing?: boolean;
  keyCode?: number;
}

interface GrowingInputProps extends InputProps {
  onSend: () => void;
}

/** The input of a message bar: it grows with its text, and its return key sends. Shift and return breaks the line. */
export function GrowingInput({ onSend, ...input }: GrowingInputProps) {
  const sendOnEnter: InputProps['onKeyPress'] = (event) => {
    const { key, shiftKey, isComposing, keyCode }: BrowserKey = event.nativeEvent;
    // The key that confirms a Chinese word does not send. Safari reports it after the word, with this code.
    const endsWord = isComposing || keyCode === 229;
    if (key !== 'Enter' || shiftKey || endsWord) return;
    event.preventDefault();
    onSend();
  };

  return (
    <BareInput
      multiline
      enterKeyHint="send"
      submitBehavior="submit"
      onSubmitEditing={() => onSend()}
      {...(IN_BROWSER && { rows: 1, onKeyPress: sendOnEnter })}
      {...input}
    />
  );
}
