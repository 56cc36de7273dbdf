// The gallery shows every piece of the members' kit (ui/) and of the staff kit (work/) in its states. It is
// a second router root, chosen by RALVO_ROUTES in app.config.ts, so none of it reaches the app's own build.
//
//   npm run gallery          builds it and serves it, with the stand-in backend, on port 4000
//   npm run build:gallery    only builds it, into .cache/gallery, which is what its walks need
//
// A section is one route file made of `Section` and `Specimen`; the first page finds it by itself. Under
// work/ the owner is signed in (`?as=<member id>` signs in someone else) and the density is compact.
// A walk takes its `test` from e2e/testing/gallery.ts, whose backend serves this build in place of the app.
import { Stack } from 'expo-router';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { AlertHost } from '@/components/ui';
import { usePressKeys } from '@/lib/device/pressKeys';

export default function GalleryLayout() {
  usePressKeys();
  return (
    <SafeAreaProvider>
      <Stack screenOptions={{ headerShown: false }} />
      <AlertHost />
    </SafeAreaProvider>
  );
}
