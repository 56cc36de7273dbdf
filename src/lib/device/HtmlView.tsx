import { lazy, Suspense } from 'react';

import type { HtmlViewProps } from './HtmlView.types';
import { sealedPage } from './sealedPage';

const WebView = lazy(async () => ({ default: (await import('react-native-webview')).WebView }));

export function HtmlView({ html, label }: HtmlViewProps) {
  return (
    <Suspense>
      <WebView
        aria-label={label}
        source={{ html: sealedPage(html) }}
        javaScriptEnabled={false}
        setSupportMultipleWindows={false}
        // Every address: the system would open one outside this list, such as a phone number, without the test below.
        originWhitelist={['*']}
        onShouldStartLoadWithRequest={({ url }) => url.startsWith('about:')}
      />
    </Suspense>
  );
}
