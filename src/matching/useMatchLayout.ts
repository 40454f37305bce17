/*
 * Feeds the window's current width and font scale and the current language into matchLayout on
 * each render.
 */
import { useWindowDimensions } from 'react-native';
import { useTranslation } from '@/i18n/useTranslation';
import { matchLayout } from './matchLayout';

export function useMatchLayout() {
  const { width, fontScale } = useWindowDimensions();
  const { language } = useTranslation();
  return matchLayout({ width, fontScale, language });
}
