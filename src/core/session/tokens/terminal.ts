import { createEmitter } from '@/core/async/emitter';

/** How much of the phone's data has to go with the session. */
export type WipeLevel = 'none' | 'session' | 'all_local_data';
const WIPE_LEVELS: readonly unknown[] = ['none', 'session', 'all_local_data'] satisfies WipeLevel[];

/** The server has ended the session for good. */
export interface TerminalAuthEvent {
  reason: string;
  wipe: WipeLevel;
  /** Sent back as proof that the phone has obeyed. */
  wipe_receipt: string | null;
  code: string;
  employee_id?: string;
  /** The session generation in which the refused request began. */
  generation?: number;
}

/** Codes that end the session when they come with a 401. */
export const TERMINAL_CODES: ReadonlySet<string> = new Set(['session_revoked']);

const text = (value: unknown): string | null => (typeof value === 'string' ? value : null);

export function toTerminal(code: string, details: Readonly<Record<string, unknown>>): TerminalAuthEvent {
  const wipe = WIPE_LEVELS.includes(details['wipe']) ? (details['wipe'] as WipeLevel) : 'session';
  const event = { reason: code, wipe, wipe_receipt: text(details['wipe_receipt']), code };
  if (code !== 'session_revoked') return event;
  const employee = text(details['employee_id']);
  return {
    ...event,
    reason: text(details['reason']) ?? 'revoked',
    ...(employee === null ? {} : { employee_id: employee }),
  };
}

const verdicts = createEmitter<[TerminalAuthEvent]>();

/** Every client that sends the session's tokens reports here; one listener ends the session and wipes. */
export const onTerminal = verdicts.on;
export const announceTerminal = verdicts.emit;
