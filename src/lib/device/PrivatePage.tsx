import { lazy, Suspense } from 'react';

import type { PrivatePageProps } from './PrivatePage.types';

const WebView = lazy(async () => ({ default: (await import('react-native-webview')).WebView }));

export function PrivatePage({ url, label, onFailed }: PrivatePageProps) {
  const site = `${new URL(url).origin}/`;
  return (
    <Suspense>
      <WebView
        aria-label={label}
        source={{ uri: url }}
        incognito
        sharedCookiesEnabled={false}
        thirdPartyCookiesEnabled={false}
        startInLoadingState
        setSupportMultipleWindows={false}
        // Every address: the system would open one outside this list without the test below.
        originWhitelist={['*']}
        onShouldStartLoadWithRequest={(next) => next.url === 'about:blank' || next.url.startsWith(site)}
        onError={onFailed}
        onHttpError={onFailed}
      />
    </Suspense>
  );
}
