import { useEffect, useRef } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';

import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { clock } from '@/platform/clock/clock';
import { TaskFrame } from '@/ui/page/TaskFrame';
import { EmptyState } from '@/ui/read/EmptyState';
import { SectionError } from '@/ui/read/SectionError';
import { SkeletonCard } from '@/ui/read/SkeletonCard';
import { DetailHeader } from '@/ui/read/team/DetailHeader';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { ThreadKey } from '../data/threadKey';
import { useVisitThread } from '../data/useVisitThread';
import { commentVMs, threadHeaderVM } from '../model/thread';
import { Bubble } from '../parts/Bubble';
import { Composer } from '../parts/Composer';
import { MarkPanel } from '../parts/MarkPanel';

/** A new bubble is laid out by then. */
const LAID_OUT_MS = 50;

/** What managers and the representative say to each other about one visit. */
export function CommentsScreen({ threadKey }: { threadKey: ThreadKey | null }) {
  const ctx = useCtx(useNow());
  const nav = useNav(false, '/services');
  const { t } = ctx;
  const thread = useVisitThread(threadKey);
  const { data, phase, pending, isGone } = thread;
  const bubbles = data ? commentVMs(ctx, data, pending ? [pending] : []) : [];

  const scroll = useRef<ScrollView>(null);
  const { length } = bubbles;
  useEffect(() => {
    if (length > 0) return clock.after(LAID_OUT_MS, () => scroll.current?.scrollToEnd({ animated: true }));
  }, [length]);

  const header = data && threadHeaderVM(ctx, data);
  return (
    <TaskFrame
      title={t('field.visitcomments_title')}
      backLabel={t('common.back')}
      onBack={nav.back}
      scrollRef={scroll}
      refresh={threadKey !== null}
      bar={
        data && (
          <Composer
            ctx={ctx}
            value={thread.draft}
            onChange={thread.write}
            onSend={thread.send}
            busy={thread.isSending}
            error={thread.notice}
          />
        )
      }
    >
      <View style={styles.page}>
        {header && <DetailHeader vm={{ title: header.client, sub: header.meta }} />}
        {data?.can_mark && (
          <MarkPanel
            key={data.my_mark?.id ?? 'none'}
            ctx={ctx}
            saved={data.my_mark}
            state={thread.markState}
            notice={thread.markNotice}
            onChange={thread.markChanged}
            onSave={thread.saveMark}
          />
        )}
        {isGone && <EmptyState icon="chat" tone="stone" title={t('field.visitcomments_gone')} />}
        {!isGone && phase === 'loading' && <SkeletonCard lines={3} />}
        {!isGone && phase === 'error' && (
          <SectionError
            title={t('field.visitcomments_load_failed')}
            retry={t('field.visitcomments_retry')}
            onRetry={() => void thread.reload()}
          />
        )}
        {data && length === 0 && (
          <EmptyState
            icon="chat"
            tone="blue"
            title={t('field.visitcomments_empty_title')}
            body={t('field.visitcomments_who_sees')}
          />
        )}
        {bubbles.map((vm) => (
          <Bubble key={vm.key} vm={vm} />
        ))}
        {length > 0 && (
          <Text variant="caption" style={styles.foot}>
            {t('field.visitcomments_who_sees')}
          </Text>
        )}
      </View>
    </TaskFrame>
  );
}

const styles = StyleSheet.create({
  page: { gap: 12 },
  foot: { textAlign: 'center', color: tokens.textColors.secondary },
});
