import { fireEvent, render, screen } from '@testing-library/react-native';

import { updates } from '@/lib/device/updates';
import { acceptConsent } from '@/lib/startup/consent';
import { settle } from '@/testing/fakeServer';
import '@/testing/deviceStorage';

import { CrashScreen } from './CrashScreen';

jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);

test.each([
  ['runs the update that mends it', true, ['restart']],
  ['else draws the screen again', false, ['retry']],
])(
  'a screen that crashed looks for a newer update by itself; reloading it %s',
  async (_, isThere, expected) => {
    const done: string[] = [];
    await acceptConsent();
    jest.spyOn(updates, 'downloadNewer').mockResolvedValue(isThere);
    jest.spyOn(updates, 'restart').mockImplementation(async () => void done.push('restart'));
    await render(<CrashScreen error={new Error('faulty')} retry={async () => void done.push('retry')} />);
    await settle();
    await fireEvent.press(screen.getByText('重新加载'));
    expect(done).toEqual(expected);
  },
);
