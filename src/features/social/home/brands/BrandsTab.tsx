import { useState } from 'react';
import { View } from 'react-native';

import { GhostButton } from '@/ui/button/GhostButton';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { SearchField } from '@/ui/form/SearchField';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { ErrorBanner } from '@/ui/status/ErrorBanner';

import { BRANDS_READ, hidePath } from '../../data/apiPaths';
import { parseBrands } from '../../data/socialBrand';
import type { SocialSource } from '../../data/socialSource';
import { useSocialRead } from '../../data/useSocialRead';
import { anyAnswer, toResult } from '../../data/writeResult';
import { actionFailureText } from '../../kit/actionFailureText';
import { Hint } from '../../kit/Hint';
import { look } from '../../kit/look';
import { SocialGate } from '../../kit/SocialGate';
import { useAction } from '../../kit/useAction';
import type { SocialBase } from '../../kit/useSocialBase';
import { Waiting, waitOf } from '../../kit/Waiting';
import { BrandCard } from './BrandCard';
import { type BrandCardView, brandsVM } from './brandsVM';

const setBrandHidden = (source: SocialSource, brandId: string, hidden: boolean) =>
  toResult(source.write(hidden ? 'POST' : 'DELETE', hidePath(brandId)), anyAnswer);

export function BrandsTab({ base: { ctx, source }, onOpen }: { base: SocialBase; onOpen: (brandId: string) => void }) {
  const read = useSocialRead(BRANDS_READ, parseBrands);
  const [query, setQuery] = useState('');
  const [showHidden, setShowHidden] = useState(false);
  const { busy, message, say, run } = useAction();
  async function toggle({ key, hidden }: BrandCardView): Promise<void> {
    const result = await run(key, () => setBrandHidden(source, key, !hidden));
    if (result && result.kind !== 'done') say(actionFailureText(ctx, result));
  }
  const card = (vm: BrandCardView) => (
    <BrandCard
      key={vm.key}
      vm={vm}
      busy={busy !== null}
      onOpen={() => onOpen(vm.key)}
      onToggle={() => void toggle(vm)}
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
      <DockScrollView
        keyboardShouldPersistTaps="handled"
        refreshControl={<PullToRefresh refreshing={false} onRefresh={read.refresh} />}
      >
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
