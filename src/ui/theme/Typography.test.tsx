import { render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import type { LanguageEnum } from '@/i18n/languages';
import type { TypographyVariant } from './Fonts';
import Typography from './Typography';

// The test renderer plays an iPhone.
test.each<[TypographyVariant | undefined, LanguageEnum, object]>([
  ['h3', 'en', { fontFamily: 'SourceHanSerifSC-Bold', fontSize: 24, lineHeight: 32, fontWeight: '600' }],
  ['b2', 'ko', { fontFamily: 'Apple SD Gothic Neo', fontSize: 14, lineHeight: 20, fontWeight: '400' }],
  [undefined, 'ja', { fontFamily: 'Hiragino Sans' }],
  ['heading', 'zh_cn', { fontFamily: 'PingFang SC' }],
  ['heading', 'ja', { fontFamily: 'Hiragino Sans', fontWeight: '600' }],
  ['numeric', 'ja', { fontFamily: 'Hiragino Sans', fontWeight: '300' }],
])('variant %s in %s', (variant, language, style) => {
  render(
    <Typography variant={variant} language={language}>
      岚衡
    </Typography>,
  );
  expect(StyleSheet.flatten(screen.getByText('岚衡').props.style)).toEqual(style);
});

test("the caller's style wins field by field", () => {
  render(
    <Typography variant="h4" style={{ fontSize: 22 }}>
      岚衡
    </Typography>,
  );
  expect(screen.getByText('岚衡')).toHaveStyle({ fontSize: 22, lineHeight: 28 });
});

test('a colour goes by its name in the theme, or as it is', () => {
  render(
    <>
      <Typography color="QUATERNARY">岚</Typography>
      <Typography color="#123456">衡</Typography>
    </>,
  );
  expect(screen.getByText('岚')).toHaveStyle({ color: '#6B440D' });
  expect(screen.getByText('衡')).toHaveStyle({ color: '#123456' });
});
