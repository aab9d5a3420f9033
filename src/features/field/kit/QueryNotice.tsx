import { useT } from '@/core/lang/useT';

import { failedLine } from './failureText';
import { Notice, Waiting } from './Notice';

interface Props {
  query: { readonly data: unknown; readonly error: unknown; refetch(): unknown };
}

/** Over what a read shows: that it is on its way, or why it has failed. */
export function QueryNotice({ query }: Props) {
  const t = useT();
  const hasData = query.data !== undefined;
  const text = failedLine(t, hasData ? 'fieldRead.stale' : 'fieldRead.failed', query.error);
  if (text) return <Notice text={text} warn={hasData} onRetry={() => void query.refetch()} />;
  return hasData ? null : <Waiting />;
}
