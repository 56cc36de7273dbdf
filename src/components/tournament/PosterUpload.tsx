/*
 * Lets the user choose and upload a tournament poster, then hands its address to the parent, which
 * keeps it. Local state covers just the upload in progress: a flag for display and a controller to
 * abort it. Once the component unmounts, the aborted signal stops any further report to the
 * parent.
 */
import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { alertError, colors, spacing, TextAction, textStyles } from '@/components/ui';
import { requireAuth } from '@/lib/session/authStore';
import { TENNIS } from '@/lib/tournament/organizeForm';
import { pickPoster } from '@/lib/tournament/poster';

import { Poster } from './covers';

interface PosterUploadProps {
  /** Empty for the sport's own poster. */
  value: string;
  onChange: (url: string) => void;
  onBusyChange: (busy: boolean) => void;
  /** Uploads as staff. */
  work?: boolean;
  disabled?: boolean;
  sportId?: number;
}

export function PosterUpload({
  value,
  onChange,
  onBusyChange,
  work = false,
  disabled,
  sportId = TENNIS,
}: PosterUploadProps) {
  const [uploading, setUploading] = useState(false);
  // A ref, because pick must see it at once: a second press before the next render would still
  // find uploading false.
  const running = useRef<AbortController | null>(null);
  // Reads the ref at unmount, not at mount, so it aborts whichever upload is running then.
  useEffect(() => () => running.current?.abort(), []);

  function setBusy(busy: boolean) {
    setUploading(busy);
    onBusyChange(busy);
  }

  async function pick() {
    // Staff skip the sign-in check. A running upload is tested first, so a repeated press doesn't
    // ask for sign-in.
    if (running.current || (!work && !requireAuth())) return;
    running.current = new AbortController();
    const { signal } = running.current;
    setBusy(true);
    // A rejection is handled here, so the lines below also run after a failed upload and unlock
    // the buttons. An empty url leaves the poster as it was.
    await pickPoster(work, signal).then(
      (url) => url && !signal.aborted && onChange(url),
      (error: unknown) => !signal.aborted && alertError('上传失败', error),
    );
    running.current = null;
    if (!signal.aborted) setBusy(false);
  }

  const locked = uploading || disabled;
  return (
    <View style={styles.control}>
      <Text style={styles.title}>赛事海报</Text>
      <View style={styles.row}>
        <Poster uri={value} sportId={sportId} width={90} />
        <View style={styles.actions}>
          <TextAction
            label={uploading ? '海报上传中…' : value ? '更换海报' : '上传海报'}
            disabled={locked}
            onPress={pick}
          />
          {uploading && <ActivityIndicator color={colors.primary} />}
          {!!value && <TextAction label="恢复默认海报" disabled={locked} onPress={() => onChange('')} />}
          <Text style={styles.hint}>不上传则使用默认海报，建议 3:4 竖图，最大 5MB。</Text>
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  control: { gap: spacing.sm },
  title: { ...textStyles.label, color: colors.inkSecondary },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.lg },
  actions: { flex: 1, alignItems: 'flex-start', gap: spacing.md },
  hint: { ...textStyles.captionFaint, lineHeight: 18 },
});
