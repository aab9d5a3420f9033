type SubmitResult<Code extends string> =
  | { readonly ok: true }
  | { readonly ok: false; readonly error: Code | 'failed' | 'vault_unavailable' };

/**
 * Lets one submit through, so that a double tap sends once. It opens again only when the submit was refused; whoever
 * owns the latch opens it for the next matter. Null: it was closed.
 */
export function latchedSubmit<Code extends string>(
  latch: { current: boolean },
  submit: () => { readonly ok: boolean; readonly error?: Code },
): SubmitResult<Code> | null {
  if (latch.current) return null;
  latch.current = true;
  let result: SubmitResult<Code>;
  try {
    const { ok, error } = submit();
    result = ok ? { ok } : { ok, error: error ?? 'failed' };
  } catch {
    result = { ok: false, error: 'vault_unavailable' };
  }
  if (!result.ok) latch.current = false;
  return result;
}
