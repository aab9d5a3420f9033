import { View } from 'react-native';

import { formatTime } from '@/core/format/dates';
import { useLanguage } from '@/core/lang/useT';
import { COLLECTIONS } from '@/core/storage/collections';
import { getOfflineOwner } from '@/core/storage/offlineOwner';
import { getCollectionState, listVaultItems } from '@/core/storage/vaultItems';
import { Card } from '@/ui/list/Card';
import { SectionTitle } from '@/ui/list/SectionTitle';

import { useSay } from '../kit/useSay';
import { Fact } from './Fact';
import { useEverySecond } from './useEverySecond';

/** What the phone keeps of the servers' data. */
export function VaultCard() {
  useEverySecond();
  const say = useSay();
  const language = useLanguage();
  const owner = getOfflineOwner();
  return (
    <>
      <SectionTitle title={say('المخزون بالتلفون', 'On this phone')} />
      <Card>
        <View style={{ padding: 16, gap: 10 }}>
          {COLLECTIONS.map((collection) => {
            const { lastPulledAt } = getCollectionState(collection, owner);
            const when = lastPulledAt ? formatTime(lastPulledAt, language) : say('بعده', 'not yet');
            const count = listVaultItems(collection, owner).length;
            return <Fact key={collection} name={`${collection} · ${when}`} value={String(count)} />;
          })}
        </View>
      </Card>
    </>
  );
}
