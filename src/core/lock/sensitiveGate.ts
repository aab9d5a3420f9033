const CLOSED = () => false;
let isOpen = CLOSED;

/** Decides for every read of payslips and the like. Null closes the gate. */
export function setSensitiveGate(predicate: (() => boolean) | null): void {
  isOpen = predicate ?? CLOSED;
}

/** In doubt it is closed: only a plain true opens it. */
export function sensitiveGateOpen(): boolean {
  try {
    return (isOpen() as unknown) === true;
  } catch {
    return false;
  }
}
