import { AUTH_API_CONFIG } from '@/core/config/ApiConfig';
import { getUserInfo } from './getUserInfo';

/** The sign-in service that this build is registered with. */
const AuthService = {
  endpoint: AUTH_API_CONFIG.ENDPOINT,
  appId: AUTH_API_CONFIG.APP_ID,
  redirectUri: AUTH_API_CONFIG.REDIRECT_URI,
  getUserProfile: getUserInfo,
};
export default AuthService;
