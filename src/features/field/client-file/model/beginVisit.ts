import { errorCode } from '../../kit/failureText';

export interface RunningVisit {
  readonly id: string;
  readonly client_id: string;
}

export interface StartPorts {
  hasDayToday(): boolean;
  startDay(): Promise<unknown>;
  onDayStarted(): void;
  check(): Promise<'same_day' | 'ok'>;
  start(): Promise<RunningVisit>;
}

export type StartOutcome =
  | { readonly kind: 'open' | 'elsewhere'; readonly visit: RunningVisit }
  | { readonly kind: 'same_day' | 'location_off' | 'location_refused' }
  | { readonly kind: 'failed'; readonly error: unknown };

function outcomeOf(error: unknown): StartOutcome {
  const [code, id, clientId] = errorCode(error).split(':');
  if (code === 'visit_already_open' && id && clientId) return { kind: 'open', visit: { id, client_id: clientId } };
  if (code === 'location_services_off') return { kind: 'location_off' };
  return code === 'location_permission_denied' ? { kind: 'location_refused' } : { kind: 'failed', error };
}

/** What the start button does. It never fails: the screen shows what it answers. */
export async function beginVisit(
  ports: StartPorts,
  clientId: string,
  open: RunningVisit | null,
): Promise<StartOutcome> {
  if (open) return { kind: open.client_id === clientId ? 'open' : 'elsewhere', visit: open };
  try {
    // the visit starts even when the work day fails to
    if (!ports.hasDayToday())
      await ports.startDay().then(
        () => ports.onDayStarted(),
        () => undefined,
      );
    if ((await ports.check()) === 'same_day') return { kind: 'same_day' };
    return { kind: 'open', visit: await ports.start() };
  } catch (error) {
    return outcomeOf(error);
  }
}
