import { create } from 'zustand';

/**
 * What the verification code screen asks for. The flow that has sent a code fills this and opens the screen, which
 * knows nothing of the flow's purpose.
 */
interface VerifyCodeState {
  /** Where the code went. */
  accountType: 'phone' | 'email';
  /** How many digits a code has. */
  cellCount: number;
  /** The number or address as people read it. */
  account: string;
  /** Whether the code is accepted; the flow then leads on by itself. */
  onSubmit(code: string): Promise<boolean>;
  /** Fails when no new code was sent, after saying why. */
  onResend(): Promise<void>;
}

interface VerifyCodeActions {
  updateAccountType(accountType: VerifyCodeState['accountType']): void;
  updateCellCount(cellCount: number): void;
  updateAccount(account: string): void;
  updateOnSubmit(onSubmit: VerifyCodeState['onSubmit']): void;
  updateOnResend(onResend: VerifyCodeState['onResend']): void;
}

export const useVerifyCode = create<VerifyCodeState & VerifyCodeActions>()((set) => ({
  accountType: 'phone',
  cellCount: 6,
  account: '',
  onSubmit: async () => false,
  onResend: async () => {},
  updateAccountType: (accountType) => set({ accountType }),
  updateCellCount: (cellCount) => set({ cellCount }),
  updateAccount: (account) => set({ account }),
  updateOnSubmit: (onSubmit) => set({ onSubmit }),
  updateOnResend: (onResend) => set({ onResend }),
}));
