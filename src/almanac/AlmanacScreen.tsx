/*
 * Shows the almanac as a screen of its own that begins with a day, and passes each change of date
 * on to the view analytics as a new key.
 */
import { useNavigation, useRouter } from 'expo-router';
import { useState } from 'react';
import { useFirebaseCoreView } from '@/analytics/useFirebaseCoreView';
import { useTranslation } from '@/i18n/useTranslation';
import { AlmanacCalendar } from './AlmanacCalendar';

export default function AlmanacScreen() {
  const { language } = useTranslation();
  const navigation = useNavigation();
  const router = useRouter();
  // Stays 'initial' until the date first changes, then reads like 2025-6-15, without leading
  // zeros.
  const [viewKey, setViewKey] = useState('initial');
  useFirebaseCoreView('almanac_view', viewKey, true);

  return (
    <AlmanacCalendar
      presentation="screen"
      initialMode="day"
      locale={language}
      onRequestClose={() => {
        // Without a screen to go back to, the home tabs take this one's place.
        if (navigation.canGoBack()) navigation.goBack();
        else router.replace('/(home)/(tabs)');
      }}
      onDateChange={({ year, month, day }) => setViewKey([year, month, day].join('-'))}
    />
  );
}
