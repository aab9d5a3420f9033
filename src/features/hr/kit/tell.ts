import { ask } from '@/core/feature/ask';
import { translate } from '@/core/lang/i18n';

/** An alert with nothing to choose. */
export const tell = (title: string, body: string, ok = translate('today.ok')): void =>
  void ask({ title, body, buttons: [{ key: 'ok', label: ok }] });
