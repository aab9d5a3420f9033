interface Ports {
  /** Payslips are open to the eye now. */
  unlocked(): boolean;
  navigate(path: string): void;
  /** Asks for the unlock, and then goes on. */
  showUnlock(whenOpen: () => void): void;
}

/** Follows a link to a payslip, through the lock where there is one. */
export function openPayslip({ unlocked, navigate, showUnlock }: Ports, path: string | null | undefined) {
  if (!path) return 'none';
  if (unlocked()) {
    navigate(path);
    return 'navigated';
  }
  showUnlock(() => navigate(path));
  return 'unlock';
}
