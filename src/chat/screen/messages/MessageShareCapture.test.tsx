/*
 * Checks when the share card reports itself ready: after its pictures have been displayed, or when
 * the time for them is up. The fetching in advance succeeds at once here, so what is left to wait
 * for is the drawing, which the tests set off by calling the pictures' own callbacks.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Image as RemoteImage } from 'expo-image';
import { Image } from 'react-native';
import { PhoneScreen } from '@/testing/PhoneScreen';
import { AppImage } from '@/ui/media/AppImage';
import { MessageShareCapture } from './MessageShareCapture';

const message = { id: 'a', from: 'AI', text: '![](https://a.example/p.png)' } as const;
const LONGEST_WAIT_MS = 1400;
const TWO_FRAMES_MS = 40;

async function start() {
  jest.spyOn(RemoteImage, 'prefetch').mockResolvedValue(true);
  const onCaptureReady = jest.fn();
  render(
    <MessageShareCapture
      message={message}
      captureKey="row"
      title="Quilmar"
      footerBrandText=""
      footerTaglineText=""
      renderMessage={() => <AppImage source="https://a.example/p.png" />}
      onRefChange={() => {}}
      onCaptureReady={onCaptureReady}
    />,
    { wrapper: PhoneScreen },
  );
  // Lets the fetching finish and the wait for drawn pictures begin, with half of the time still
  // left.
  await pass(LONGEST_WAIT_MS / 2);
  return onCaptureReady;
}
const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

test('a message is photographed once its pictures are drawn, at rest', async () => {
  const onCaptureReady = await start();
  const picture = screen.UNSAFE_getByType(RemoteImage).props;
  // Half faded in, or waiting to be scrolled to, it would be missing.
  expect(picture).toMatchObject({ transition: 0, loading: 'eager' });
  // That the React Native image has loaded is not enough while the expo-image one has not been
  // displayed.
  act(() => screen.UNSAFE_getByType(Image).props.onLoad());
  await pass(TWO_FRAMES_MS);
  expect(onCaptureReady).not.toHaveBeenCalled();
  act(() => picture.onDisplay());
  // One frame to notice that nothing is awaited and two more before the report: about 48 ms at 16
  // ms a frame, within these 60.
  await pass(TWO_FRAMES_MS + 20);
  expect(onCaptureReady).toHaveBeenCalledWith('row');
});

test('a picture that takes too long is not waited for', async () => {
  const onCaptureReady = await start();
  expect(onCaptureReady).not.toHaveBeenCalled();
  // Together with the 700 ms in start this makes 1520 ms, past the limit of 1400 and the frames
  // that follow it.
  await pass(LONGEST_WAIT_MS / 2 + 3 * TWO_FRAMES_MS);
  expect(onCaptureReady).toHaveBeenCalledWith('row');
});
