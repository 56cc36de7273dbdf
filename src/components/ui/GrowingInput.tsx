import { Platform } from 'react-native';

import { BareInput, type InputProps } from './TextField';

const IN_BROWSER = Platform.OS === 'web';

interface GrowingInputProps extends InputProps {
  onSend: () => void;
}

/** The input of a message bar: it grows with its text, and its return key sends. Shift and return breaks the line. */
export function GrowingInput({ onSend, ...input }: GrowingInputProps) {
  const sendOnEnter: InputProps['onKeyPress'] = (event) => {
    const { key, shiftKey, isComposing }: { key: string; shiftKey?: boolean; isComposing?: boolean } =
      event.nativeEvent;
    if (key !== 'Enter' || shiftKey || isComposing) return;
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
