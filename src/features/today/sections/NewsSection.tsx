import { CompanyNews } from '@/features/news/CompanyNews';
import { newsVM } from '@/features/news/newsVM';

import { eventsVisible } from '../model/sections';
import { SectionFrame } from './SectionFrame';
import type { SectionProps } from './sectionProps';

export function NewsSection({ view: { ctx, data, links, act } }: SectionProps) {
  const { news, events } = data;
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
