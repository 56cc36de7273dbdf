import { useEffect, useEffectEvent, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import type { PrivatePageProps } from './PrivatePage.types';

export function PrivatePage({ url, label, onFailed }: PrivatePageProps) {
  const [drawn, setDrawn] = useState(false);
  const fail = useEffectEvent(onFailed);

  // A frame does not tell whether its page loaded, so the page is requested here as well.
  useEffect(() => {
    const probe = new AbortController();
    fetch(url, { credentials: 'omit', signal: probe.signal }).then(
      ({ ok }) => ok || fail(),
      () => probe.signal.aborted || fail(),
    );
    return () => probe.abort();
  }, [url]);

  return (
    <View style={styles.fill}>
      {/* Without allow-same-origin the page cannot reach the tokens that the app keeps on the same host. */}
      <iframe
        title={label}
        src={url}
        sandbox="allow-scripts allow-forms"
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
