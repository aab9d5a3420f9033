import { Fragment } from 'react';
import { View } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { Card } from '@/ui/list/Card';
import { Divider } from '@/ui/list/Divider';
import { Row } from '@/ui/list/Row';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { SectionError } from '@/ui/read/SectionError';
import { SkeletonCard } from '@/ui/read/SkeletonCard';
import { Pill } from '@/ui/status/Pill';

import { useDesignRead, useStudioBase } from './desk/useBase';
import { DesignerCard } from './studio/DesignerCard';
import { designerCardVM, weekStripVM } from './studio/designerCardVM';
import { todayOf } from './studio/rowTexts';
import {
  parsePending,
  parsePostSlots,
  parseSocialPosts,
  pendingRead,
  POST_SLOTS_READ,
  socialTodayRead,
  TODAY_LIMIT,
} from './studio/studioAnswers';
import { postSlotsVM, socialTodayVM, type TodayListRow } from './studio/todayLists';
import { WeekStrip } from './studio/WeekStrip';

/** All of it says "today" and "in two days". */
const OF_TODAY = { of: 'day' } as const;
const OPTIONAL = { ...OF_TODAY, optional: true };

/** The designer's share of Today. Each part draws as soon as its own answer is there. */
export function DesignerSection({ onOpen }: { readonly onOpen: (target: string) => void }) {
  const base = useStudioBase();
  const { ctx, served } = base;
  const { t } = ctx;
  const pending = useDesignRead(base, pendingRead({ limit: TODAY_LIMIT }), parsePending, OF_TODAY);
  const today = todayOf(ctx, pending.data);
  const slots = useDesignRead(base, POST_SLOTS_READ, parsePostSlots, OPTIONAL).data;
  const posts = useDesignRead(base, served.social ? socialTodayRead(today) : null, parseSocialPosts, OPTIONAL).data;
  const week = pending.data ? weekStripVM(ctx, pending.data) : [];

  const list = (title: string, icon: IconName, rows: readonly TodayListRow[] | null) =>
    rows !== null &&
    rows.length > 0 && (
      <>
        <SectionTitle title={title} />
        <Card>
          {rows.map(({ key, pill, ...row }, at) => (
            <Fragment key={key}>
              {at > 0 && <Divider />}
              <Row {...row} icon={icon} trailing={<Pill pill={pill} />} a11yExtra={pill.label} onOpen={onOpen} />
            </Fragment>
          ))}
        </Card>
      </>
    );
  return (
    <View style={{ paddingTop: 12 }}>
      {pending.status === 'loading' && <SkeletonCard lines={2} />}
      {(pending.status === 'error' || pending.status === 'offline_empty') && (
        <SectionError title={t('sales.bi_section_failed')} retry={t('design.try_again')} onRetry={pending.refresh} />
      )}
      {pending.data && <DesignerCard ctx={ctx} vm={designerCardVM(ctx, pending.data)} onOpen={onOpen} />}
      {week.length > 0 && (
        <>
          <SectionTitle title={t('design.coming_days')} />
          <WeekStrip days={week} onOpen={onOpen} />
        </>
      )}
      {list(t('design.scheduled_posts'), 'mega', posts && socialTodayVM(ctx, posts, today))}
      {list(t('design.this_week_and_next'), 'cal', slots && postSlotsVM(ctx, slots))}
    </View>
  );
}
