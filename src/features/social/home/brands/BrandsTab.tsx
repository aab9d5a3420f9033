import { useState } from 'react';
import { View } from 'react-native';

import { GhostButton } from '@/ui/button/GhostButton';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { SearchField } from '@/ui/form/SearchField';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { ErrorBanner } from '@/ui/status/ErrorBanner';

import { BRANDS_READ } from '../../data/apiPaths';
import { parseBrands } from '../../data/socialBrand';
import { useSocialRead } from '../../data/useSocialRead';
import { Hint } from '../../kit/Hint';
import { look } from '../../kit/look';
import { refusalText } from '../../kit/refusalText';
import { SocialGate } from '../../kit/SocialGate';
import { useAction } from '../../kit/useAction';
import type { SocialBase } from '../../kit/useSocialBase';
import { Waiting, waitOf } from '../../kit/Waiting';
import { BrandCard } from './BrandCard';
import { type BrandCardView, brandsVM } from './brandsVM';
import { hideWrite } from './hideWrite';

export function BrandsTab({ base: { ctx, source }, onOpen }: { base: SocialBase; onOpen: (brandId: string) => void }) {
  const read = useSocialRead(BRANDS_READ, parseBrands);
  const [query, setQuery] = useState('');
  const [showHidden, setShowHidden] = useState(false);
  const { busy, message, run } = useAction({ refusal: (failure) => refusalText(ctx, failure), shown: read.data });
  const card = (vm: BrandCardView) => (
    <BrandCard
      key={vm.key}
      vm={vm}
      busy={busy !== null}
      hiddenCount={read.data?.hidden_count}
      onOpen={() => onOpen(vm.key)}
      onToggle={() => void run(vm.key, hideWrite(source, vm.key, !vm.hidden))}
    />
  );
  const wait = waitOf(read);
  const vm = read.data && brandsVM(ctx, read.data, query, showHidden);
  return (
    <SocialGate read={read}>
      <View style={{ paddingHorizontal: 16, paddingBottom: 6 }}>
        <SearchField placeholder={ctx.t('social.search_brand')} value={query} onChange={setQuery} />
        {message ? <ErrorBanner text={message} /> : null}
      </View>
      <DockScrollView keyboardShouldPersistTaps="handled" refreshControl={<PullToRefresh />}>
        {wait || !vm ? (
          <Waiting state={wait ?? 'loading'} onRetry={read.refresh} />
        ) : (
          <View style={[look.stack, look.aboveFab]}>
            {vm.visible.map(card)}
            {vm.visible.length + vm.hidden.length === 0 && <Hint text={ctx.t('inbox.nothing_here_yet')} />}
            {vm.hidden.length > 0 && <Hint text={ctx.t('social.hidden_note')} />}
            {vm.hidden.map(card)}
            {vm.showHidden ? (
              <GhostButton icon="eye" label={vm.showHidden} onPress={() => setShowHidden(true)} />
            ) : null}
          </View>
        )}
      </DockScrollView>
    </SocialGate>
  );
}
