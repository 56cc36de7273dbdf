/*
 * Collects screenshots of a received payment as data URLs, has them checked against the order and
 * shows the verdict. The caller owns the list: adding and removing go out through onChange, and
 * the changed value that comes back starts the next check. Its result is drawn here and also
 * passed to onAi. A failed check leaves the list as it is and shows an error line, so the caller
 * decides whether the payment may be submitted.
 */
import { useEffect, useState } from 'react';
import { ActivityIndicator, Image, Pressable, StyleSheet, Text, View } from 'react-native';

import {
  alertError,
  colors,
  ErrorLine,
  Icon,
  radius,
  RemoveBadge,
  ScreenshotPreview,
  showAlert,
  spacing,
  textStyles,
} from '@/components/ui';
import { askForPhotos, pickMedia } from '@/lib/device/pickMedia';
import { useLatest } from '@/lib/load/useLatest';
import { useLoad } from '@/lib/load/useLoad';
import { MAX_SCREENSHOTS, readScreenshot, SCREENSHOT_QUALITY } from '@/lib/work/checkout/screenshots';
import type { VoucherCheck } from '@/lib/work/checkout/types';
import * as salesApi from '@/lib/work/facades/salesApi';

import { VoucherVerdict } from './VoucherVerdict';

interface VoucherUploaderProps {
  /** Data URLs. */
  value: string[];
  /**
   * Receives the whole new list, not the images that were added or removed.
   */
  onChange: (images: string[]) => void;
  /** Without it nothing is checked. */
  orderId?: number;
  paymentTypeId?: number;
  /** Only marks the block as required. The caller checks it. */
  required?: boolean;
  /** Told of every result, and of null when a new check starts. */
  onAi?: (check: VoucherCheck | null) => void;
}

/**
 * Resolves to an empty list when access to the photos is refused, so the caller needs no separate
 * case for it. Errors from the picker are not caught here and reject the promise.
 */
async function pickScreenshots(room: number): Promise<string[]> {
  if (!(await askForPhotos())) {
    void showAlert('需要相册权限', '请在系统设置中允许访问相册后再上传到账截图');
    return [];
  }
  // The base64 content is requested because the screenshots travel as data URLs, not as file
  // paths.
  const picked = await pickMedia({ limit: room, quality: SCREENSHOT_QUALITY, base64: true });
  // Each picture is judged alone: one with a fault raises an alert and drops out, while the others
  // are kept. Of three pictures with one fault, two URLs are returned. A picture without base64
  // content is dropped without an alert.
  return picked.flatMap(({ base64 }) => {
    const read = base64 ? readScreenshot(base64) : null;
    if (read && 'fault' in read) void showAlert(...read.fault);
    return read && 'url' in read ? [read.url] : [];
  });
}

/** Screenshots that show finance the money received. Every change of them is checked by the model. */
export function VoucherUploader({
  value,
  onChange,
  orderId,
  paymentTypeId,
  required,
  onAi,
}: VoucherUploaderProps) {
  // The data URL shown large; the empty text means that the preview is closed.
  const [previewed, setPreviewed] = useState('');
  // The images are spread into the dependencies so that their contents are compared and not the
  // array, which callers may rebuild on every render. The check is not enabled while orderId is
  // missing or 0, or while the list is empty. A new paymentTypeId also asks for a new check, since
  // it is part of the request.
  const check = useLoad(
    () => salesApi.voucherCheck(orderId ?? 0, { images: value, paymentTypeId }),
    [orderId, paymentTypeId, ...value],
    {
      enabled: !!orderId && value.length > 0,
      reloadOnFocus: false,
      fallbackError: 'AI 核对失败，可直接提交由财务人工核对',
    },
  );
  const report = useLatest((result: VoucherCheck | null) => onAi?.(result));
  // Runs after the first render and whenever the data changes. The void keeps the callback's
  // result from being returned to React, which would take it for a cleanup function.
  useEffect(() => void report(check.data), [check.data, report]);

  // The library stays open for a while, and the list may change meanwhile.
  const append = useLatest((added: string[]) => onChange([...value, ...added].slice(0, MAX_SCREENSHOTS)));
  // The room is counted when the picker opens, and append cuts the list again because it may have
  // grown since. The cut falls at the end, so earlier screenshots stay and surplus new ones go. An
  // empty pick, as after a refusal, changes nothing and starts no check.
  const add = () =>
    pickScreenshots(MAX_SCREENSHOTS - value.length).then(
      (added) => added.length > 0 && append(added),
      (error) => alertError('截图读取失败', error, '请重试'),
    );

  return (
    <View role="group" aria-label="到账截图凭证" style={styles.block}>
      <View style={styles.titles}>
        <Text style={textStyles.label}>
          到账截图凭证{required && <Text style={textStyles.error}> *</Text>}
        </Text>
        <Text style={textStyles.captionFaint}>
          {required ? '手动确认到账须上传，AI 自动核对' : '选填，现金收款可不传'}
        </Text>
      </View>
      <View style={styles.row}>
        {value.map((uri, index) => (
          <View key={`${index}:${uri.length}`}>
            <Pressable role="button" aria-label={`查看截图 ${index + 1}`} onPress={() => setPreviewed(uri)}>
              <Image source={{ uri }} style={styles.tile} />
            </Pressable>
            <RemoveBadge
              label={`删除截图 ${index + 1}`}
              onPress={() => onChange(value.filter((_, other) => other !== index))}
            />
          </View>
        ))}
        {value.length < MAX_SCREENSHOTS && (
          <Pressable role="button" aria-label="上传到账截图" onPress={add} style={[styles.tile, styles.add]}>
            <Icon name="image-outline" size={22} color={colors.primary} />
            <Text style={styles.addText}>上传截图</Text>
          </Pressable>
        )}
      </View>
      {check.loading && (
        <View style={styles.checking}>
          <ActivityIndicator size="small" color={colors.primary} />
          <Text style={textStyles.captionMuted}>AI 正在识别截图金额与收款方…</Text>
        </View>
      )}
      {check.data && <VoucherVerdict check={check.data} />}
      <ErrorLine text={check.error} />
      {!!previewed && <ScreenshotPreview uri={previewed} height="85%" onClose={() => setPreviewed('')} />}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: spacing.sm },
  titles: { gap: 2 },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  tile: { width: 72, height: 96, borderRadius: radius.sm, backgroundColor: colors.surfaceAlt },
  add: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.xs,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: colors.primary,
    backgroundColor: colors.surface,
  },
  addText: { ...textStyles.micro, color: colors.primary },
  checking: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
});
