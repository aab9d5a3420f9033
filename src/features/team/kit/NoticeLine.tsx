import { ErrorBanner } from '@/ui/status/ErrorBanner';

import { Line } from './Line';

/** How the last action went. */
export const NoticeLine = ({ error, saved }: { error: string | null; saved: string | false | null }) =>
  error ? (
    <ErrorBanner text={error} />
  ) : (
    <Line text={saved || null} variant="label" ink="success" role="status" accessibilityLiveRegion="polite" />
  );
