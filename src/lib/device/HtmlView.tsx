import { lazy, Suspense } from 'react';

import type { HtmlViewProps } from './HtmlView.types';

const WebView = lazy(async () => ({ default: (await import('react-native-webview')).WebView }));

export function HtmlView({ html, label }: HtmlViewProps) {
  return (
    <Suspense>
      <WebView
        aria-label={label}
        source={{ html }}
        javaScriptEnabled={false}
        setSupportMultipleWindows={false}
        // An address outside this list would be handed to the system without the test below being asked.
        originWhitelist={['*']}
        onShouldStartLoadWithRequest={({ url }) => url === 'about:blank'}
      />
    </Suspense>
  );
}
