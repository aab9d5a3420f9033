import { ask } from '@/core/feature/ask';
import { lookUp } from '@/core/feature/lookUp';
import { type TextKey, translate, type Translate } from '@/core/lang/i18n';
import { messageOf } from '@/core/report/errorText';

import { CrmError } from '../base/crmBff';
import { isNetworkError } from '../base/requestErrors';

const REASONS = {
  view_only: 'workDay.error.view_only',
  'not_entitled:crm': 'workDay.error.not_entitled',
  not_authenticated: 'workDay.error.session',
  session_changed: 'workDay.error.session',
  forbidden: 'clients.error.forbidden',
} as const;

/** The field's own errors carry their code as their message. */
export const errorCode = messageOf;

/** Why something did not work. What has no words of its own is told by its code. */
export function failureText(t: Translate, error: unknown): string {
  if (isNetworkError(error)) return t('clients.error.noAnswer');
  const code = errorCode(error);
  return t(lookUp(REASONS, error instanceof CrmError ? error.code : code) ?? 'workDay.error.other', { code });
}

/** The line under a form: what did not happen, and why. Null without an error. */
export const failedLine = (t: Translate, what: TextKey, error: unknown): string | null =>
  error ? `${t(what)} ${failureText(t, error)}` : null;

/** An alert with nothing to choose. */
export const tell = (title: string, body?: string): void =>
  void ask({ title, body, buttons: [{ key: 'ok', label: translate('workDay.ok') }] });
