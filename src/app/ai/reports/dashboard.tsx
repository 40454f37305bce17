import { Redirect, useLocalSearchParams } from 'expo-router';
import { useState } from 'react';
import { withAccount } from '@/auth/withAccount';
import Dashboard from '@/chart/dashboard/Dashboard';
import { chooseOwnProfile } from '@/chart/dashboard/chooseOwnProfile';

/** A link doesn't say whose chart it means. Who has none yet finds the way to it at home. */
function DashboardRoute() {
  const { from } = useLocalSearchParams<{ from?: string }>();
  const [hasProfile] = useState(() => from === 'onboarding' || chooseOwnProfile());
  return hasProfile ? <Dashboard /> : <Redirect href="/(home)/(tabs)" />;
}
export default withAccount(DashboardRoute);
