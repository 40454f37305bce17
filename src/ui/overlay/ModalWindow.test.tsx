import { act, render, screen } from '@testing-library/react-native';
import { Modal } from 'react-native';
import { ModalWindow } from './ModalWindow';

test('a window that is told to go with the one above it waits until that one has gone', () => {
  const settings = { animationType: 'fade', transparent: true, titleId: '' } as const;
  const windows = (visible: boolean) => (
    <ModalWindow {...settings} visible={visible}>
      <ModalWindow {...settings} visible={visible}>
        {null}
      </ModalWindow>
    </ModalWindow>
  );
  const shown = () => screen.UNSAFE_getAllByType(Modal).map(({ props }) => props.visible);

  render(windows(true));
  screen.rerender(windows(false));
  expect(shown()).toEqual([true, false]);
  act(() => screen.UNSAFE_getAllByType(Modal)[1]?.props.onDismiss());
  expect(shown()).toEqual([false]);
});
