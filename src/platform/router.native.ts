import { router as appRouter } from 'expo-router';
import type { Router } from './router';

export const router: Router = {
  replace: (route) => appRouter.replace(route),
  dismissTo: (route) => appRouter.dismissTo(route),
};
