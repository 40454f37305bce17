import { LIGHT_THEME as colors } from '@/ui/theme/Colors';
import { buttonContainerStyle, buttonLabelType } from './buttonStyle';

const base = { variant: 'primary', size: 'medium', state: 'default', colors } as const;

test('a secondary button has one height and type at every size', () => {
  for (const size of ['small', 'medium', 'large'] as const) {
    expect(buttonContainerStyle({ ...base, variant: 'secondary', size }).height).toBe(44);
    expect(buttonLabelType('secondary', size)).toMatchObject({ fontSize: 16, lineHeight: 24 });
  }
});

test("the caller's background, border width and radius win, but not the border colour of a bordered button", () => {
  const style = {
    backgroundColor: '#123456',
    borderWidth: 0,
    borderRadius: 0,
    borderColor: 'red',
    flexShrink: 1,
  };
  expect(buttonContainerStyle({ ...base, style })).toMatchObject({ ...style, flexShrink: 0 });
  expect(buttonContainerStyle({ ...base, variant: 'secondary', style })).toMatchObject({
    borderWidth: 0,
    borderColor: '#d8b689',
  });
  expect(buttonContainerStyle({ ...base, variant: 'text' }).backgroundColor).toBe('#ffffff');
});

test('a button shrinks only when its caller gives it a width or a share', () => {
  expect(buttonContainerStyle(base)).toMatchObject({ flexShrink: 0, minWidth: 0 });
  expect(buttonContainerStyle({ ...base, style: { flex: 1 } })).not.toHaveProperty('flexShrink');
  expect(buttonContainerStyle({ ...base, style: { width: 90, flexShrink: 1 } }).flexShrink).toBe(1);
});

test('a wrapping label lets the button grow from its usual height', () => {
  const wrapped = buttonContainerStyle({ ...base, size: 'large', allowTextWrap: true });
  expect(wrapped).toMatchObject({ minHeight: 52, paddingVertical: 10 });
  expect(wrapped).not.toHaveProperty('height');
  expect(
    buttonContainerStyle({ ...base, size: 'small', allowTextWrap: true, style: { minHeight: 60 } }),
  ).toMatchObject({ minHeight: 60, paddingVertical: 7 });
});
