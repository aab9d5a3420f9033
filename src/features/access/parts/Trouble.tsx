import type { TextKey } from '@/core/lang/i18n';
import { useT } from '@/core/lang/useT';
import { throttleMinutes } from '@/core/session/sign-in/loginForm';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { StatusBanner } from '@/ui/status/StatusBanner';

interface Props {
  isOnline: boolean;
  /** Key of the text that says why nothing can be sent now, or null. */
  reasonKey: TextKey | null;
  /** Seconds until the next try. */
  retryAfterS: number | null;
  /** Key of the text about the last try. */
  errorKey: TextKey | null;
}

/** Above the button: why it is off, or what went wrong. */
export function Trouble({ isOnline, reasonKey, retryAfterS, errorKey }: Props) {
  const t = useT();
  if (!reasonKey) return errorKey && <ErrorBanner text={t(errorKey)} />;
  const text = t(reasonKey, { count: throttleMinutes(retryAfterS) });
  return (
    <StatusBanner variant={isOnline ? 'attention' : 'offline'} icon={isOnline ? 'clock' : undefined} text={text} />
  );
}
