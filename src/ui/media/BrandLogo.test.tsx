import { fireEvent, render, screen } from '@testing-library/react-native';
import { LanguageContext } from '@/i18n/LanguageContext';
import { APP_ICONS, ONBOARDING } from '../theme/Images';
import { ThemeProvider } from '../theme/ThemeContext';
import { AppImage } from './AppImage';
import BrandLogo from './BrandLogo';

const onReady = jest.fn();
beforeEach(() => onReady.mockClear());

function show(texts: Record<string, string>) {
  const getTranslation = (key: string) => texts[key] ?? '';
  render(
    <LanguageContext.Provider value={{ language: 'en', setLanguage: async () => {}, getTranslation }}>
      <ThemeProvider>
        <BrandLogo onReady={onReady} />
      </ThemeProvider>
    </LanguageContext.Provider>,
  );
}
const image = (source: unknown) =>
  screen.UNSAFE_queryAllByType(AppImage).find((each) => each.props.source === source);
const layTitleOut = () =>
  fireEvent(screen.getByText('Quilmar AI', { includeHiddenElements: true }), 'layout', {
    nativeEvent: { layout: { width: 100 } },
  });

test('the mark appears once title, ring and seal are there, even when a picture failed', () => {
  show({ 'onboarding:brandTitle': 'Quilmar AI', 'onboarding:sealTop': '嵐' });
  layTitleOut();
  fireEvent(image(ONBOARDING.RING)!, 'error');
  expect(onReady).not.toHaveBeenCalled();
  fireEvent(image(APP_ICONS.BRAND_SEAL)!, 'load');
  expect(onReady).toHaveBeenCalledTimes(1);
});

test('without seal texts there is no seal to wait for', () => {
  show({ 'onboarding:brandTitle': 'Quilmar AI', 'onboarding:sealTop': ' ' });
  layTitleOut();
  fireEvent(image(ONBOARDING.RING)!, 'load');
  expect(image(APP_ICONS.BRAND_SEAL)).toBeUndefined();
  expect(onReady).toHaveBeenCalledTimes(1);
});
