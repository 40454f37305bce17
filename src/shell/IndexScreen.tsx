import { Redirect } from 'expo-router';
import { SplashBackdrop } from './splash/SplashBackdrop';

/** The beginning of the app. */
export const IndexScreen = () => (
  <SplashBackdrop>
    <Redirect href="/splash" />
  </SplashBackdrop>
);
