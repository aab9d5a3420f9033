export const MIN_PASSWORD_LENGTH = 6;

export interface PasswordRules {
  readonly longEnough: boolean;
  readonly differsFromCurrent: boolean;
  readonly confirmMatches: boolean;
  /** All of them hold. */
  readonly ok: boolean;
}
export type PasswordRule = Exclude<keyof PasswordRules, 'ok'>;

export function checkPasswordRules(current: string, next: string, confirm: string): PasswordRules {
  const longEnough = Array.from(next).length >= MIN_PASSWORD_LENGTH; // as the server counts: an emoji is one character
  const differsFromCurrent = next !== '' && next !== current;
  const confirmMatches = confirm !== '' && confirm === next;
  return { longEnough, differsFromCurrent, confirmMatches, ok: longEnough && differsFromCurrent && confirmMatches };
}

/** The server's name for a rule that a new password breaks. */
export const SERVER_RULE_CODES: Readonly<Record<string, PasswordRule>> = { too_short: 'longEnough' };

export type PasswordRuleState = 'met' | 'failing' | 'untouched';

/** How a rule stands in the list under the fields. A field that nobody has typed in breaks no rule yet. */
export function passwordRuleRow(rule: { serverRed: boolean; ok: boolean; typed: boolean }): PasswordRuleState {
  if (rule.serverRed) return 'failing';
  if (rule.ok) return 'met';
  return rule.typed ? 'failing' : 'untouched';
}
