import { sanitizeUrlForDiagnostics, summarizeTokenForDiagnostics } from '@/core/logs/AuthDiagnostics';
import type { TokenPair } from '@/core/session/AuthRefreshCoordinator';
import type { RequestOptions } from './types';

/** A request as the diagnostics of the sign-in may show it. */
export const summarizeRequest = ({ url, method, ...options }: RequestOptions) => ({
  url: sanitizeUrlForDiagnostics(url),
  method,
  retried: options._retried === true,
  skipAuthRefresh: options.skipAuthRefresh === true,
  useAccessToken: options.useAccessToken === true,
  requireAccessToken: options.requireAccessToken === true,
});

export const summarizeTokens = (tokens: TokenPair | null) =>
  tokens && {
    accessToken: summarizeTokenForDiagnostics(tokens.accessToken),
    hasRefreshToken: tokens.refreshToken !== '',
    refreshTokenLength: tokens.refreshToken.length,
  };
