declare module 'react-native-web/dist/exports/createElement' {
  import type { ReactElement } from 'react';
  import type { TextProps } from 'react-native';

  /** An HTML element that takes React Native's styles. */
  export default function createElement(tag: string, props: TextProps): ReactElement;
}

declare module 'react-native-web/dist/modules/useElementLayout' {
  import type { RefObject } from 'react';
  import type { ViewProps } from 'react-native';

  export default function useElementLayout(
    ref: RefObject<Element | null>,
    onLayout: ViewProps['onLayout'],
  ): void;
}
