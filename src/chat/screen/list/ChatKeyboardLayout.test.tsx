/*
 * Checks how far a keyboard lifts the composer and shrinks the messages, by reading the animated
 * styles around both. The keyboard is replaced by a height that is set before the page renders.
 */
import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { getAnimatedStyle } from 'react-native-reanimated';
import { PhoneScreen } from '@/testing/PhoneScreen';
import {
  ChatKeyboardLayout,
  ChatKeyboardMessageArea,
  ComposerKeyboardFloatingView,
} from './ChatKeyboardLayout';

/**
 * Jest hoists the mock above this constant and lets its factory use it only because of the mock
 * prefix.
 */
const mockHeight = { get: jest.fn(() => 0) };
jest.mock('@/platform/keyboard', () => ({
  useKeyboardHeight: () => mockHeight,
  useKeyboardMovement: () => ({ get: () => false }),
}));

const page = (resizeContent: boolean) => (
  <ChatKeyboardLayout resizeContent={resizeContent} onTransitionChange={() => {}}>
    <ChatKeyboardMessageArea>
      <Text>Messages</Text>
    </ChatKeyboardMessageArea>
    <ComposerKeyboardFloatingView>
      <Text>Composer</Text>
    </ComposerKeyboardFloatingView>
  </ChatKeyboardLayout>
);

// The phone keeps 34 free at its lower edge.
test.each([
  [300, true, 266, -266],
  [300, false, 0, -266],
  [20, true, 0, -0],
])('a keyboard of %p, messages resized: %p', (height, resizeContent, inset, rise) => {
  // With 34 free below, 300 gives a lift of 300 - 34 = 266. At 20 the difference of -14 is held at
  // 0, and negating that gives -0, which Jest tells apart from 0.
  mockHeight.get.mockReturnValue(height);
  render(page(resizeContent), { wrapper: PhoneScreen });
  const styleAround = (text: string) => getAnimatedStyle(screen.getByText(text).parent?.parent ?? fail());
  expect(styleAround('Messages')).toMatchObject({ paddingBottom: inset });
  expect(styleAround('Composer')).toMatchObject({ transform: [{ translateY: rise }] });
});

test('both parts belong inside the layout', () => {
  jest.spyOn(console, 'error').mockImplementation();
  expect(() => render(<ChatKeyboardMessageArea>{null}</ChatKeyboardMessageArea>)).toThrow(
    'Chat keyboard layout provider is missing',
  );
});
