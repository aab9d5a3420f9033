const CLOSED = () => false;
let isOpen = CLOSED;

/** Decides for every read of payslips and the like. Null closes the gate. */
export function setSensitiveGate(predicate: (() => boolean) | null): void {
  isOpen = predicate ?? CLOSED;
}

export const sensitiveGateOpen = (): boolean => isOpen();
