import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { LinearGradient } from 'expo-linear-gradient';
import {
  createRef,
  Fragment,
  useImperativeHandle as mockUseImperativeHandle,
  type ReactElement,
  type Ref,
} from 'react';
import { ScrollView, Text } from 'react-native';
import type { CarouselProps, CarouselRef, CarouselRenderItemInfo } from 'react-native-reanimated-carousel';
import { ThemeProvider } from '@/ui/theme/ThemeContext';
import { FadingScrollView } from './FadingScrollView';
import Pager, { type PagerHandle } from './Pager';
import ScrollableTabBar from './ScrollableTabBar';
import StackedSnapCarousel from './SnapCarouselCards';
import ComponentSwitcher from './TabSwitcher';

type MockProps = CarouselProps<unknown> & { ref?: Ref<CarouselRef> };
/** Plays the carousel: it shows every entry, and stands where `moveTo` puts it. */
function mockCarousel({ data, renderItem, onProgressChange, ref }: MockProps) {
  mockUseImperativeHandle(ref, () => ({ next: () => moveTo(1), prev: () => moveTo(0) }) as CarouselRef);
  moveTo = (position) => act(() => onProgressChange?.(position));
  const relativeProgress = { value: 0 } as CarouselRenderItemInfo<unknown>['relativeProgress'];
  return data.map((item, index) => (
    <Fragment key={index}>{renderItem({ item, index, relativeProgress })}</Fragment>
  ));
}
let moveTo: (position: number) => void;
jest.mock('react-native-reanimated-carousel', () => ({ Carousel: mockCarousel }));

const show = (element: ReactElement) => render(element, { wrapper: ThemeProvider });

test('a strip centres the pressed tab, and the selected one as soon as it is laid out', () => {
  const scrollTo = jest.spyOn(ScrollView.prototype, 'scrollTo').mockImplementation(() => {});
  const onItemSelect = jest.fn();
  const items = ['a', 'b'].map((key) => ({ key, content: <Text>{key}</Text> }));
  show(<ScrollableTabBar items={items} selectedItem="b" onItemSelect={onItemSelect} />);
  const [first, second] = screen.getAllByRole('tab');
  expect(second).toBeSelected();
  expect(scrollTo).not.toHaveBeenCalled();

  fireEvent(second!, 'layout', { nativeEvent: { layout: { x: 1000, width: 100 } } });
  expect(scrollTo).toHaveBeenLastCalledWith({ x: 1058 - 375, animated: true });
  fireEvent(first!, 'layout', { nativeEvent: { layout: { x: 0, width: 100 } } });
  fireEvent.press(first!);
  expect(onItemSelect).toHaveBeenCalledWith('a');
  expect(scrollTo).toHaveBeenLastCalledWith({ x: 58 - 375, animated: true });
});

test("pages follow the parent's wish silently, and report the user's choice", () => {
  const onTabChange = jest.fn();
  const tabs = ['a', 'b', 'c'].map((key) => ({ key, label: key, component: <Text>page {key}</Text> }));
  const switcher = (activeTabKey?: string) => (
    <ComponentSwitcher tabs={tabs} initialTab="b" activeTabKey={activeTabKey} onTabChange={onTabChange} />
  );
  const { rerender } = show(switcher());
  const selected = () => screen.getByRole('tab', { selected: true });
  expect(selected()).toHaveTextContent('b');
  // The other pages stay mounted, out of reach.
  expect(screen.getByText('page b')).toBeOnTheScreen();
  expect(screen.queryByText('page a')).toBeNull();
  expect(screen.getByText('page a', { includeHiddenElements: true })).toBeOnTheScreen();

  rerender(switcher('c'));
  expect(selected()).toHaveTextContent('c');
  rerender(switcher('unknown'));
  expect(selected()).toHaveTextContent('c');
  expect(onTabChange).not.toHaveBeenCalled();

  fireEvent.press(screen.getByRole('tab', { name: 'a' }));
  expect(selected()).toHaveTextContent('a');
  expect(onTabChange.mock.calls).toEqual([['a']]);
});

test('without the tab that was asked for, the first page is shown and can be used', () => {
  const tabs = ['a', 'b'].map((key) => ({ key, label: key, component: <Text>page {key}</Text> }));
  show(<ComponentSwitcher tabs={tabs} initialTab="gone" />);
  expect(screen.getByText('page a')).toBeOnTheScreen();
  expect(screen.queryByText('page b')).toBeNull();
});

test('a carousel takes presses at rest only, and its closing card is never the active one', () => {
  jest.useFakeTimers();
  const onCardPress = jest.fn();
  const onActiveIndexChange = jest.fn();
  const cards = [{ id: 'x' }, { id: 'y' }];
  show(
    <StackedSnapCarousel
      data={cards}
      renderCard={(card) => <Text>{card.id}</Text>}
      tailCard={<Text>more</Text>}
      onCardPress={onCardPress}
      onActiveIndexChange={onActiveIndexChange}
    />,
  );
  moveTo(0.7);
  expect(onActiveIndexChange.mock.calls).toEqual([[1, cards[1]]]);
  fireEvent.press(screen.getByText('y'));
  expect(onCardPress).not.toHaveBeenCalled();
  moveTo(1);
  jest.advanceTimersByTime(200);
  fireEvent.press(screen.getByText('y'));
  expect(onCardPress).toHaveBeenCalledWith(cards[1]);

  moveTo(2);
  moveTo(1);
  expect(onActiveIndexChange).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});

test('who cannot swipe turns the cards of a carousel by actions, also away from its closing card', () => {
  const onActiveIndexChange = jest.fn();
  const cards = [{ name: 'x' }, { name: 'y' }];
  show(
    <StackedSnapCarousel
      data={cards}
      tailCard={<Text>more</Text>}
      onActiveIndexChange={onActiveIndexChange}
    />,
  );
  fireEvent(screen.getByRole('button', { name: 'x' }), 'accessibilityAction', {
    nativeEvent: { actionName: 'next' },
  });
  fireEvent(screen.getByText('more'), 'accessibilityAction', { nativeEvent: { actionName: 'back' } });
  expect(onActiveIndexChange.mock.calls.map(([index]) => index)).toEqual([1, 0]);
});

test('without cards the carousel says so', () => {
  const { rerender } = show(<StackedSnapCarousel data={[]} />);
  expect(screen.getByText('暂无内容')).toBeOnTheScreen();
  expect(screen.getByText('稍后再试')).toBeOnTheScreen();
  rerender(<StackedSnapCarousel data={[]} renderEmpty={() => <Text>none</Text>} />);
  expect(screen.getByText('none')).toBeOnTheScreen();
  expect(screen.queryByText('暂无内容')).toBeNull();
});

test('what is wider than its page fades at the edge until its end is in view', () => {
  show(<FadingScrollView />);
  const list = screen.UNSAFE_getByType(ScrollView);
  const isFading = () => screen.UNSAFE_queryByType(LinearGradient) !== null;
  fireEvent(list, 'layout', { nativeEvent: { layout: { width: 358 } } });
  fireEvent(list, 'contentSizeChange', 358, 100);
  expect(isFading()).toBe(false);
  fireEvent(list, 'contentSizeChange', 520, 100);
  expect(isFading()).toBe(true);
  fireEvent.scroll(list, { nativeEvent: { contentOffset: { x: 162 } } });
  expect(isFading()).toBe(false);
});

test('pages are asked for wherever the last one was, though no phone tells of each way', () => {
  const scrollTo = jest.spyOn(ScrollView.prototype, 'scrollTo').mockReset();
  const pager = createRef<PagerHandle>();
  render(
    <Pager ref={pager} initialPage={1}>
      <Text>first</Text>
      <Text>second</Text>
    </Pager>,
  );
  const layout = { x: 0, y: 0, width: 390, height: 700 };
  fireEvent(screen.UNSAFE_getByType(ScrollView), 'layout', { nativeEvent: { layout } });
  for (const page of [0, 0, 1]) act(() => pager.current?.setPage(page));
  expect(scrollTo.mock.calls).toEqual([
    [{ x: 390, animated: false }],
    [{ x: 0, animated: true }],
    [{ x: 390, animated: true }],
  ]);
});

test('a page stays the chosen one while another screen covers it', () => {
  const select = jest.fn();
  render(
    <Pager onPageSelected={select}>
      <Text>first</Text>
      <Text>second</Text>
    </Pager>,
  );
  const pages = screen.UNSAFE_getByType(ScrollView);
  fireEvent(pages, 'layout', { nativeEvent: { layout: { width: 390 } } });
  for (const width of [390, 0]) {
    const contentOffset = { x: width, y: 0 };
    fireEvent.scroll(pages, { nativeEvent: { contentOffset, layoutMeasurement: { width, height: width } } });
  }
  expect(select.mock.calls).toEqual([[1]]);
});
