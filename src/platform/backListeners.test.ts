import { createBackListeners } from './backListeners';

test('the newest listener that takes the press keeps it from the others', () => {
  const asked: string[] = [];
  const listener = (name: string, takes: boolean) => () => {
    asked.push(name);
    return takes;
  };
  const back = createBackListeners();
  back.listen(listener('screen', true));
  back.listen(listener('drawer', true));
  const forget = back.listen(listener('loading captcha', false));

  expect(back.press()).toBe(true);
  expect(asked).toEqual(['loading captcha', 'drawer']);
  forget();
  back.press();
  expect(asked.at(-1)).toBe('drawer');
  expect(createBackListeners().press()).toBe(false);
});
