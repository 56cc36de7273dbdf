import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { PressShield } from './PressShield';
import { Toggle } from './Toggle';

test('the second half of a double press does not switch what has just come up', async () => {
  jest.useFakeTimers();
  const onChange = jest.fn();
  await render(
    <PressShield>
      <Toggle label="1号场灯" value={false} onChange={onChange} />
    </PressShield>,
  );
  const press = () => fireEvent(screen.getByLabelText('1号场灯'), 'valueChange', true);
  await press();
  expect(onChange).not.toHaveBeenCalled();
  await act(() => jest.advanceTimersByTime(400));
  await press();
  expect(onChange).toHaveBeenCalledWith(true);
});
