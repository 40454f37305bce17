export interface TokenPair {
  accessToken: string;
  /** Empty in a session that can't be renewed. */
  refreshToken: string;
}

type Exchange = { refreshToken: string; promise: Promise<TokenPair> };
let running: Exchange | null = null;

/**
 * A refresh token may be spent once, but the sign-in provider and the API service both renew. Whoever comes with the
 * token that is being exchanged shares the exchange; another token starts one of its own.
 */
export function runRefreshTokenSingleFlight(
  refreshToken: string,
  request: (refreshToken: string) => Promise<TokenPair>,
): Promise<TokenPair> {
  if (running?.refreshToken === refreshToken) return running.promise;

  const exchange: Exchange = { refreshToken, promise: request(refreshToken) };
  running = exchange;
  // One turn later: who asks in the turn in which it settles still carries the old token.
  const free = () =>
    setTimeout(() => {
      if (running === exchange) running = null;
    });
  exchange.promise.then(free, free);
  return exchange.promise;
}
