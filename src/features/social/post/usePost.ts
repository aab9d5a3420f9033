import { useEffect, useState } from 'react';

import { clock } from '@/platform/clock/clock';

import { postRead } from '../data/apiPaths';
import { parsePostDetail } from '../data/socialPost';
import type { SocialSource } from '../data/socialSource';
import { useSocialRead } from '../data/useSocialRead';
import { useLocalCopy } from '../kit/useLocalCopy';
import { startPolling } from './model/publishPoller';

const UNREADABLE = new Set(['not_found', 'forbidden', 'not_served']);

/** One post, followed while it is being published. */
export function usePost(source: SocialSource, id: string, isDeleted: boolean) {
  const read = useSocialRead(isDeleted ? null : postRead(id), parsePostDetail);
  const [detail, put] = useLocalCopy(read);
  const [isSlow, setSlow] = useState(false);
  const isPublishing = detail?.post.status === 'publishing';

  useEffect(() => {
    if (!isPublishing) return undefined;
    const stop = startPolling({
      setTimer: clock.after,
      async read() {
        const outcome = await source.load(postRead(id), { cache: false });
        if (outcome.kind === 'fresh') return parsePostDetail(outcome.body)?.post ?? null;
        return UNREADABLE.has(outcome.kind) ? 'stop' : null;
      },
      onPost: (post) => put({ post, allowed_actions: [], story_post_id: null }),
      // the read that follows brings the actions back, and the lists catch up
      onDone: (reason) => (reason === 'cap' ? setSlow(true) : source.touch()),
    });
    return () => {
      stop();
      setSlow(false);
    };
  }, [source, id, isPublishing, put]);

  return { read, detail, put, isSlow };
}
