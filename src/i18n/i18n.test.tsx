import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Trans, useTranslation } from 'react-i18next';
import type { LanguageEnum } from './i18n';
import { loadTranslation } from './i18n';

test('screens may ask the engine itself: bound to namespaces, with elements for tagged spans', async () => {
  await loadTranslation('en');
  const onPress = jest.fn();
  function Screen() {
    const { t } = useTranslation(['me', 'global']);
    return (
      <Text>
        <Trans
          // Without it the element stays the same in another language, and isn't drawn again.
          t={t}
          i18nKey="global:continueAgreement"
          components={{ terms: <Text onPress={onPress} />, privacy: <Text /> }}
        />
        {t('buttons.cancel')}
      </Text>
    );
  }
  render(<Screen />);
  expect(screen.getByText('Terms of Service').props.onPress).toBe(onPress);
  expect(
    screen.getByText(/^By continuing, .* our Terms of Service and Privacy Policy\.Cancel$/),
  ).toBeTruthy();

  await act(() => loadTranslation('zh_cn'));
  expect(screen.getByText('继续即表示同意《用户协议》和《隐私政策》取消')).toBeTruthy();
});

test('an unknown language leaves the engine as it is', async () => {
  const error = jest.spyOn(console, 'error').mockImplementation(() => {});
  expect(await loadTranslation('zh-TW' as LanguageEnum)).toEqual({});
  expect(error).toHaveBeenCalledWith('Error loading translation files:', expect.any(Error));
});
