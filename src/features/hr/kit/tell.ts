import { ask } from '@/core/feature/ask';
import { failureOf } from '@/core/feature/failureOf';
import { translate } from '@/core/lang/i18n';
import { messageOf } from '@/core/report/errorText';

/** An alert with nothing to choose. */
export const tell = (title: string, body: string, ok = translate('today.ok')): void =>
  void ask({ title, body, buttons: [{ key: 'ok', label: ok }] });

/** The server's word for what went wrong, or "network" when no answer came: then it may have been saved. */
export function codeOf(error: unknown): string {
  const { kind, code } = failureOf(error);
  return kind === 'offline' || code === 'timeout' ? 'network' : messageOf(error);
}
