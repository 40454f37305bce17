import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { keyValue } from '@/platform/keyValue';
import { LanguageProvider } from '@/i18n/LanguageContext';
import { ErrorBoundary } from './ErrorBoundary';

test('a screen that can’t be drawn gives way to a message, comes back on request, and we hear of it', async () => {
  for (const level of ['log', 'warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  let isBroken = true;
  function Screen() {
    if (isBroken) throw new Error('no such star');
    return <Text>the screen</Text>;
  }
  render(
    <LanguageProvider>
      <ErrorBoundary>
        <Screen />
      </ErrorBoundary>
    </LanguageProvider>,
  );
  expect(await screen.findByText('Something went wrong')).toBeTruthy();
  expect(screen.getByText('no such star')).toBeTruthy();
  await waitFor(async () => {
    const { reason, details } = JSON.parse(
      (await keyValue.get('pending_auth_diagnostics_upload_v1')) ?? '{}',
    );
    expect(reason).toBe('app_crash:ui_error_boundary');
    expect(details.crash.componentTopFrame).toContain('Screen');
  });

  fireEvent.press(screen.getByRole('button', { name: 'Retry' }));
  expect(screen.getByText('no such star')).toBeTruthy();
  isBroken = false;
  fireEvent.press(screen.getByRole('button', { name: 'Retry' }));
  expect(screen.getByText('the screen')).toBeTruthy();
});
