declare module 'react-native-web/dist/exports/createElement' {
  import type { ReactElement } from 'react';
  import type { TextProps } from 'react-native';

  /** An HTML element that takes React Native's styles. */
  export default function createElement(tag: string, props: TextProps): ReactElement;
}
