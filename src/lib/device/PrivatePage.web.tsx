import { useEffect, useEffectEvent, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import type { PrivatePageProps } from './PrivatePage.types';

export function PrivatePage({ url, label, onFailed }: PrivatePageProps) {
  const [drawn, setDrawn] = useState(false);
  const fail = useEffectEvent(onFailed);

  // A frame does not tell whether its page loaded, so the page is requested here as well.
  useEffect(() => {
    const probe = new AbortController();
    fetch(url, { mode: 'no-cors', credentials: 'omit', signal: probe.signal }).then(
      // Another site's answer is opaque: it came, and tells no more.
      ({ ok, type }) => ok || type === 'opaque' || fail(),
      () => probe.signal.aborted || fail(),
    );
    return () => probe.abort();
  }, [url]);

  // A page of the app's own site could read the app's tokens, unless its frame has no origin. One from elsewhere cannot,
  // and needs its origin to send the signature home.
  const isElsewhere = new URL(url).origin !== location.origin;

  return (
    <View style={styles.fill}>
      <iframe
        title={label}
        src={url}
        sandbox={`allow-scripts allow-forms${isElsewhere ? ' allow-same-origin' : ''}`}
        referrerPolicy="no-referrer"
        onLoad={() => setDrawn(true)}
        style={{ flex: 1, minHeight: 0, width: '100%', border: 0 }}
      />
      {!drawn && <ActivityIndicator style={StyleSheet.absoluteFill} />}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
});
