/** For so long nobody has to type the temporary password again to change it. */
export const FIRST_LOGIN_HOLD_MS = 600_000;

let held: { employeeId: string; generation: number; password: string; at: number } | null = null;

/** In memory only. */
export function holdFirstLoginPassword(
  employeeId: string,
  password: string,
  generation: number,
  at = Date.now(),
): void {
  held = employeeId && password ? { employeeId, generation, password, at } : null;
}

export function heldFirstLoginPassword(
  employeeId: string | null | undefined,
  generation: number,
  now = Date.now(),
): string | null {
  if (!held || !employeeId || held.employeeId !== employeeId || held.generation !== generation) return null;
  if (now < held.at || now - held.at > FIRST_LOGIN_HOLD_MS) held = null;
  return held?.password ?? null;
}

export function dropFirstLoginPassword(): void {
  held = null;
}
