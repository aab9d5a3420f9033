import { authPorts } from '../authPorts';
import { refreshCardUserFromBootstrap } from '../cardProfile';
import { clearRegisterMark, registerDevice } from './registerDevice';

let last: Promise<void> = Promise.resolve();

/** The first data of a new session. No step holds up the next one. */
export async function afterSignIn(employeeId: string): Promise<void> {
  await registerDevice({ force: true }).catch(() => undefined);
  await authPorts()
    .bootstrap()
    .catch(() => undefined);
  refreshCardUserFromBootstrap(employeeId);
}

/** Starts it and does not wait. Not before a password that is due has been changed: the server refuses everything. */
export function schedulePostSignIn(employeeId: string): void {
  clearRegisterMark();
  last = afterSignIn(employeeId).catch(() => undefined);
}

export const whenPostLoginSettled = (): Promise<void> => last;
