/*
 * Chooses what to draw for a load, from its data, its error and its flags. `LoadFace` asks first
 * whether there is data to show, and hands over to `Placeholder` if not. With data, a failure
 * becomes a line above the content, so what was loaded before stays readable. Both kinds of
 * failure offer a retry that calls the load's `reload`.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import type { Load } from '@/lib/load/useLoad';
import { textStyles } from '@/lib/theme/textStyles';
import { spacing } from '@/lib/theme/tokens';

import { Button } from './Button';
import { Empty, Loading, type EmptyProps } from './Empty';
import { TextAction } from './TextAction';

interface FailureProps {
  error: string;
  onRetry: () => unknown;
}

/** A failure in place of the content. */
export function LoadError({ title = '加载失败', error, onRetry }: FailureProps & { title?: string }) {
  // An error that equals the title is left out, or the same words would stand there twice.
  return (
    <Empty icon="cloud-offline-outline" title={title} text={error === title ? undefined : error}>
      <Button title="重试" variant="soft" size="sm" onPress={onRetry} />
    </Empty>
  );
}

/** A failure beside content that is still shown. */
export function RetryLine({ error, onRetry }: FailureProps) {
  return (
    <View role="alert" style={styles.line}>
      <Text style={styles.error}>{error}</Text>
      <TextAction label="重试" onPress={onRetry} />
    </View>
  );
}

export interface FaceTexts {
  empty?: EmptyProps;
  loadingText?: string;
  errorTitle?: string;
}

interface PlaceholderProps extends FaceTexts {
  load: Pick<Load<unknown>, 'loading' | 'error'> & { missing?: boolean; reload: () => unknown };
}

/** For a load without anything to show: it is still loading, has failed, or found nothing. */
export function Placeholder({ load, empty, loadingText, errorTitle }: PlaceholderProps) {
  // The order decides when several are set: a reload after a failure shows the spinner, and
  // something missing shows its error as the title, without a retry button.
  const { loading, error, missing, reload } = load;
  if (loading) return <Loading text={loadingText} />;
  if (missing) return <Empty {...empty} title={error} text="" />;
  if (error) return <LoadError title={errorTitle} error={error} onRetry={reload} />;
  // The caller's `empty` is spread last, so its title replaces the default.
  return <Empty title="暂无内容" {...empty} />;
}

interface LoadFaceProps<T> extends FaceTexts {
  load: Pick<Load<T>, 'data' | 'loading' | 'error'> & { missing?: boolean; reload: () => unknown };
  /** By default, a list without entries is empty. */
  isEmpty?: (data: NonNullable<T>) => boolean;
  children: (data: NonNullable<T>) => ReactNode;
}

/**
 * Data that is not an array, such as an object, counts as content unless the caller passes
 * `isEmpty`.
 */
const isEmptyList = (data: unknown) => Array.isArray(data) && data.length === 0;

/** One of a load's four faces: loading, failed, empty, content. */
export function LoadFace<T>({ isEmpty = isEmptyList, children, ...placeholder }: LoadFaceProps<T>) {
  const { load, empty } = placeholder;
  const { data, error, reload } = load;
  // Only null and undefined mean no data, so 0 or `false` reaches `children`. An empty list does
  // too, unless the caller gave `empty` texts.
  if (data == null || (empty && isEmpty(data))) return <Placeholder {...placeholder} />;
  return (
    <>
      {!!error && <RetryLine error={error} onRetry={reload} />}
      {children(data)}
    </>
  );
}

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.sm,
    padding: spacing.md,
  },
  error: { ...textStyles.error, flexShrink: 1 },
});
