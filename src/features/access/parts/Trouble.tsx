import { useTranslation } from 'react-i18next';

import { throttleMinutes } from '@/core/session/loginForm';
import { StatusBanner } from '@/ui/pulse/StatusBanner';
import { ErrorBanner } from '@/ui/shared/ErrorBanner';

interface Props {
  isOnline: boolean;
  /** Key of the text that says why nothing can be sent now, or null. */
  reasonKey: string | null;
  /** Seconds until the next try. */
  retryAfterS: number | null;
  /** Key of the text about the last try. */
  errorKey: string | null;
}

/** Above the button: why it is off, or what went wrong. */
export function Trouble({ isOnline, reasonKey, retryAfterS, errorKey }: Props) {
  const { t } = useTranslation();
  if (!reasonKey) return errorKey && <ErrorBanner text={t(errorKey)} />;
  const text = t(reasonKey, { count: throttleMinutes(retryAfterS) });
  return (
    <StatusBanner variant={isOnline ? 'attention' : 'offline'} icon={isOnline ? 'clock' : undefined} text={text} />
  );
}
