const SHOWN = 4;

/** Shortens a phone number or e-mail address for display: its first and last characters around four stars. */
export function maskAccount<Account extends string | null | undefined>(account: Account): Account | string {
  return account ? `${account.slice(0, SHOWN)}****${account.slice(-SHOWN)}` : account;
}
