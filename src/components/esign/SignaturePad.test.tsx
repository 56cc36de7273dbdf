import { fireEvent, render, screen } from '@testing-library/react-native';

import { SignaturePad } from './SignaturePad';

const touch = (pageX: number, pageY: number, locationX: number, locationY: number) => ({
  nativeEvent: { pageX, pageY, locationX, locationY },
});

test('a stroke that runs off the pad onto the button below does not jump back across the signature', async () => {
  await render(<SignaturePad ref={null} />);
  const pad = screen.getByLabelText('签名区');

  await fireEvent(pad, 'responderGrant', touch(116, 690, 100, 190));
  await fireEvent(pad, 'responderMove', touch(126, 720, 110, 8));

  const [ink] = screen.container.queryAll(({ type }) => type === 'RNSVGPath');
  expect(ink?.props.d).toBe('M100.0 190.0h0.1L110.0 220.0');
});
