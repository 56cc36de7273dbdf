import type { RefObject } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import useElementLayout from 'react-native-web/dist/modules/useElementLayout';

/**
 * Serves every `onLayout` of the browser build (see metro.config.js). A browser reports a size of zero for
 * all that lies beneath another screen, which would be drawn again just while the new one is waited for.
 */
export default function useShownLayout(
  ref: RefObject<Element | null>,
  onLayout?: (event: LayoutChangeEvent) => void,
) {
  'use no memo';
  useElementLayout(ref, onLayout && ((event) => ref.current?.getClientRects().length && onLayout(event)));
}
