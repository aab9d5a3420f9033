import { baghdadDay } from '@/core/format/days';
import { CompanyNews } from '@/features/news/CompanyNews';
import { newsVM } from '@/features/news/newsVM';

import { eventsVisible } from '../model/sections';
import { SectionFrame } from './SectionFrame';
import type { SectionProps } from './sectionProps';

export function NewsSection({ view: { ctx, data, links, act } }: SectionProps) {
  const today = baghdadDay(ctx.now);
  // what the phone has may be of another day, and a meeting of yesterday would seem to be still to come
  const news = data.news.filter(({ meeting }) => !meeting || meeting.date >= today);
  const events = data.events.filter(({ starts_at: at }) => !at || baghdadDay(at) >= today);
  const { post, event, newsAll: all } = links;
  const vm = newsVM(ctx, { news, events, showEvents: eventsVisible(data), links: { post, event, all } });
  return (
    vm && (
      <SectionFrame title={vm.header} link={vm.all} onLink={all ? () => act.open(all) : undefined}>
        <CompanyNews vm={vm} onOpen={act.open} />
      </SectionFrame>
    )
  );
}
