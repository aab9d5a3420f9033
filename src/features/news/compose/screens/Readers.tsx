import { useCallback, useState } from 'react';

import { useScreenRead } from '@/core/feature/useScreenRead';

import type { News } from '../../data/useNews';
import type { ReadersRef } from '../model/myPostsVM';
import { readersVM } from '../model/readersVM';
import { ReadersSheet } from '../parts/ReadersSheet';

/** The list may be the whole company. */
const PAGE = 50;

interface Props {
  news: News;
  /** Another record is another request, also for the same post. */
  post: ReadersRef;
  visible: boolean;
  onClose: () => void;
}

/** Who has read one of the author's posts. */
export function Readers({ news: { ctx, source }, post, ...sheet }: Props) {
  const { phase, data, reload } = useScreenRead(useCallback(() => source.readers(post.id), [source, post]));
  const [limit, setLimit] = useState(PAGE);
  return (
    <ReadersSheet
      {...sheet}
      subtitle={post.title}
      vm={readersVM(ctx, phase === 'loading' ? phase : data, limit)}
      onMore={() => setLimit(limit + PAGE)}
      onRetry={() => void reload()}
    />
  );
}
