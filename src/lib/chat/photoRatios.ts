import { create } from 'zustand';

import { onSignOut } from '@/lib/session/signOut';

/** Width over height of the photos seen so far, by address: a row that is drawn anew keeps its size. */
export const usePhotoRatios = create<Partial<Record<string, number>>>(() => ({}));

export function rememberPhotoSize(uri: string, { width, height }: { width: number; height: number }): void {
  if (width > 0 && height > 0 && !usePhotoRatios.getState()[uri]) {
    usePhotoRatios.setState({ [uri]: width / height });
  }
}

onSignOut(() => usePhotoRatios.setState({}, true));
