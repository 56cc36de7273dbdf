import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import type { TextInputInstance } from 'react-native';

import { Layer } from './Layer';
import { BareInput } from './TextField';

test('a field in a layer asks for the keyboard once the layer has a window', async () => {
  jest.useFakeTimers();
  const field = createRef<TextInputInstance>();
  await render(
    <Layer onClose={jest.fn()}>
      <BareInput autoFocus ref={field} aria-label="搜索" />
    </Layer>,
  );
  const focus = jest.spyOn(field.current!, 'focus');
  expect(screen.getByLabelText('搜索').props.autoFocus).toBe(false);

  const [modal] = screen.container.queryAll((node) => node.type === 'Modal');
  await fireEvent(modal!, 'show');
  await act(() => jest.runAllTimers());
  expect(focus).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});
