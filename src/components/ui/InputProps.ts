import type { ComponentPropsWithRef } from 'react';
import type { TextInput } from 'react-native';

export interface InputProps extends ComponentPropsWithRef<typeof TextInput> {
  /** For a mobile number. */
  phone?: boolean;
  /** What a typed text means, if it is less than the text. Fields with a number's keys read numbers by themselves. */
  meaning?: (typed: string) => string;
  /** For a field that only looks for something: a sheet may be closed over it by a tap. */
  search?: boolean;
}
