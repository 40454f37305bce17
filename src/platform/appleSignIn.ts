/** Apple's own sign-in dialog. Only Apple's devices have it, and only builds that carry its native half. */
export interface AppleSignIn {
  isAvailable(): Promise<boolean>;
  /** Asks for name and e-mail address too. Fails as the system does, also when the person cancels. */
  signIn(): Promise<{ identityToken: string | null }>;
}

export const appleSignIn: AppleSignIn = {
  isAvailable: async () => false,
  signIn: async () => {
    throw new Error('There is no Apple sign-in here');
  },
};
