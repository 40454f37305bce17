import { goBackOrHome } from './backSteps';

const fail = () => {
  throw new Error('no navigator');
};

function goBackIn(canGoBack: readonly (boolean | 'fails')[]) {
  const steps: string[] = [];
  const stacks = canGoBack.map((can, index) => ({
    canGoBack: () => (can === 'fails' ? fail() : can),
    goBack: () => void steps.push(`stack ${index}`),
  }));
  goBackOrHome(stacks, () => void steps.push('home'));
  return steps;
}

test('goes back in the first stack that can, else home', () => {
  expect(goBackIn([true, true])).toEqual(['stack 0']);
  expect(goBackIn([false, true])).toEqual(['stack 1']);
  expect(goBackIn([false, false])).toEqual(['home']);
});

test('a failing stack is passed over, and a failing way home is survived', () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  expect(goBackIn(['fails', true])).toEqual(['stack 1']);
  expect(goBackIn([false, 'fails'])).toEqual(['home']);
  expect(() => goBackOrHome([{ canGoBack: () => true, goBack: fail }], fail)).not.toThrow();
});
