import { render, screen } from '@testing-library/react-native';
import { PhoneScreen } from '@/testing/PhoneScreen';
import type { GroupZodiacSignal } from '../types';
import { GroupZodiacSummary } from './GroupZodiacSummary';

test('each reading stands beside its character', () => {
  const readings: Record<string, string> = { 申: 'Shen', 子: 'Zi', 辰: 'Chen' };
  // Branches come with their reading on a second line, '申\n(Shen)', and that break is what the
  // component has to remove. Other keys give their last part.
  const getTranslation = (key: string) => {
    const branch = key.replace('global:bazi.dizhi.', '');
    return readings[branch] ? `${branch}\n(${readings[branch]})` : key.replace(/.*\./, '');
  };
  const person = { profileId: 'lan', role: '', profileName: 'Lan', zodiac: '猴', branch: '申' };
  const trine = { key: '申子辰', element: '水', zodiacs: [], branches: [] };
  const signal: GroupZodiacSignal = { 情况: [person], 三合局: trine, 知识: [], 关系: '', 信号: '' };
  render(
    <PhoneScreen getTranslation={getTranslation}>
      <GroupZodiacSummary signal={signal} />
    </PhoneScreen>,
  );
  // By default the library folds line breaks into spaces, which would hide the very difference
  // tested here.
  const inOneLine = { normalizer: (text: string) => text };
  expect(screen.getByText('申 (Shen) · 猴', inOneLine)).toBeOnTheScreen();
  expect(screen.getByText(/^申 \(Shen\).*子 \(Zi\).*辰 \(Chen\) · /, inOneLine)).toBeOnTheScreen();
});
