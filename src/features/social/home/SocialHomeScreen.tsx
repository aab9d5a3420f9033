import { useState } from 'react';
import { View } from 'react-native';

import { oneOf } from '@/core/feature/parse';
import { TabPage } from '@/ui/dock/TabPage';
import { FlatChipRow } from '@/ui/form/FlatChipRow';
import { TitleBar } from '@/ui/page/TitleBar';

import { useSocialBase } from '../kit/useSocialBase';
import { composePath, SOCIAL_TABS } from '../links';
import { CollectionsTab } from '../stories/CollectionsTab';
import { BrandsTab } from './brands/BrandsTab';
import { CalendarTab } from './calendar/CalendarTab';
import { ComposeFab } from './ComposeFab';
import { NO_FILTERS } from './posts/postFilters';
import { PostsTab } from './posts/PostsTab';

/** Only the tab in view reads. */
export function SocialHomeScreen({ initialTab }: { initialTab: string | null }) {
  const base = useSocialBase('/services');
  const { ctx, nav } = base;
  const [tab, setTab] = useState(oneOf(initialTab, SOCIAL_TABS) ?? 'posts');
  const [filters, setFilters] = useState(NO_FILTERS);
  function showPostsOf(brandId: string): void {
    setFilters({ ...NO_FILTERS, brandId });
    setTab('posts');
  }
  return (
    <TabPage>
      <View style={{ paddingHorizontal: 16, paddingBottom: 8 }}>
        <TitleBar title={ctx.t('social.title')} onBack={nav.back} backLabel={ctx.t('common.back')} />
        <FlatChipRow
          chips={SOCIAL_TABS.map((value) => ({
            key: value,
            label: ctx.t(`social.tab_${value}`),
            selected: value === tab,
          }))}
          onSelect={setTab}
        />
      </View>
      {tab === 'posts' && <PostsTab base={base} filters={filters} onFilters={setFilters} />}
      {tab === 'calendar' && <CalendarTab base={base} />}
      {tab === 'collections' && <CollectionsTab base={base} />}
      {tab === 'brands' && <BrandsTab base={base} onOpen={showPostsOf} />}
      <ComposeFab
        label={ctx.t('social.new_post')}
        onPress={() => nav.open(composePath({ brand: tab === 'posts' ? filters.brandId : null }))}
      />
    </TabPage>
  );
}
