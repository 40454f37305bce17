import { act, render, screen } from '@testing-library/react-native';
import { Asset } from 'expo-asset';
import { Image } from 'expo-image';
import { tryEverythingAgain } from '@/core/util/listenForReturn';
import { AppImage, preloadAppLocalImages } from './AppImage';

test('a picture takes the old fit names, fades in and stays cached under its key', () => {
  const props = () => screen.UNSAFE_getByType(Image).props;
  render(<AppImage source="https://a/b.png?signature=1" cacheKey="k" resizeMode="stretch" />);
  expect(props()).toMatchObject({
    source: { uri: 'https://a/b.png?signature=1', cacheKey: 'k' },
    contentFit: 'fill',
    placeholderContentFit: 'fill',
    cachePolicy: 'memory-disk',
    transition: 120,
  });
  const { source } = props();
  screen.rerender(
    <AppImage
      source="https://a/b.png?signature=1"
      cacheKey="k"
      resizeMode="repeat"
      cachePolicy="none"
      transition={0}
    />,
  );
  expect(props()).toMatchObject({ contentFit: undefined, cachePolicy: 'none', transition: 0 });
  expect(props().source).toBe(source);
});

test('a picture that couldn’t be had is asked for again, once', () => {
  const picture = () => screen.UNSAFE_getByType(Image);
  const onError = jest.fn();
  render(<AppImage source="https://a/b.png" onError={onError} />);
  const lost = picture();
  act(() => tryEverythingAgain());
  expect(picture() === lost).toBe(true);
  act(() => lost.props.onError({ error: 'offline' }));
  expect(onError).toHaveBeenCalledTimes(1);
  act(() => tryEverythingAgain());
  const found = picture();
  expect(found === lost).toBe(false);
  act(() => tryEverythingAgain());
  expect(picture() === found).toBe(true);
});

test('only local pictures are preloaded, each once', async () => {
  const load = jest.spyOn(Asset, 'loadAsync').mockResolvedValue([]);
  await preloadAppLocalImages([3, 'https://a/b.png', 5, 3, undefined]);
  expect(load.mock.calls).toEqual([[[3, 5]]]);
  expect(await preloadAppLocalImages(['https://a/b.png'])).toEqual([]);
  expect(load).toHaveBeenCalledTimes(1);
});
