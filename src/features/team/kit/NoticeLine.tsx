import { ErrorBanner } from '@/ui/status/ErrorBanner';

import { Line } from './Line';

/** How the last action went. */
export interface Notice {
  readonly kind: 'saved' | 'error';
  readonly text: string;
}

export function NoticeLine({ notice }: { notice: Notice | null }) {
  if (notice?.kind === 'error') return <ErrorBanner text={notice.text} />;
  return <Line text={notice?.text} variant="label" ink="success" role="status" accessibilityLiveRegion="polite" />;
}
