import { Platform, type TextStyle } from 'react-native';

import { BareInput, type InputProps } from './TextField';

const IN_BROWSER = Platform.OS === 'web';

/** Makes a multi-line input follow its text between its least and greatest height, as a phone's does unasked. */
export const growsWithText = IN_BROWSER ? ({ fieldSizing: 'content' } as TextStyle) : undefined;

interface GrowingInputProps extends InputProps {
  onSend: () => void;
}

/** The input of a message bar: it grows with its text, and its return key sends. Shift and return breaks the line. */
export function GrowingInput({ onSend, style, ...input }: GrowingInputProps) {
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
      style={[growsWithText, style]}
    />
  );
}
