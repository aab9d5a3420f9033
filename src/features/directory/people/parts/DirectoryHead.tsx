/*
 * Draws the fixed part above the directory list: title, connection status, search box, freshness,
 * filter and an announcement of the results. What appears follows from the view model alone, and
 * every input is handed up to the screen.
 */
import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { SearchBox } from '@/ui/form/SearchBox';
import { Segmented } from '@/ui/form/Segmented';
import { TitleBar } from '@/ui/page/TitleBar';
import { FreshLine } from '@/ui/status/FreshLine';
import { OfflineClaim } from '@/ui/status/OfflineClaim';
import { StatusBanner } from '@/ui/status/StatusBanner';
import { SyncLine } from '@/ui/status/SyncLine';
import { Text } from '@/ui/text/Text';

import type { DirectoryVM, Filter } from '../model/directoryVM';

/**
 * typed is the text as it stands in the box, while vm is made from the delayed query and may lag
 * behind it for a moment.
 */
interface Props {
  vm: DirectoryVM;
  typed: string;
  onType: (text: string) => void;
  onFilter: (filter: Filter) => void;
  onBack: () => void;
}

/**
 * The search box is hidden only in needs_connection. While loading or empty it is shown but
 * disabled, as those states don't set searchEnabled.
 */
export function DirectoryHead({ vm, typed, onType, onFilter, onBack }: Props) {
  const t = useT();
  const { state, status, fresh, segments, resultsA11y } = vm;
  return (
    <View style={styles.head}>
      <TitleBar title={t('card.directory')} onBack={onBack} backLabel={t('common.back')} />
      {status?.kind === 'syncing' && <SyncLine text={status.text} />}
      {status?.kind === 'offline' && (
        <>
          <OfflineClaim />
          <StatusBanner variant="offline" text={status.text} />
        </>
      )}
      {state !== 'needs_connection' && (
        <SearchBox
          value={typed}
          onChange={onType}
          placeholder={t('card.search_by_name_team_or_title')}
          clearLabel={t('card.clear')}
          disabled={!vm.searchEnabled}
        />
      )}
      {fresh && <FreshLine {...fresh} />}
      {segments && <Segmented segments={segments} onSelect={onFilter} />}
      <View accessibilityLiveRegion="polite" style={styles.unseen}>
        {resultsA11y && <Text>{resultsA11y}</Text>}
      </View>
    </View>
  );
}

/**
 * unseen keeps the result count out of sight but still mounted, for screen readers. Its View stays
 * even without a text, so a new count is a change within a live region that already exists.
 */
const styles = StyleSheet.create({
  head: { paddingHorizontal: 16, gap: 8 },
  unseen: { position: 'absolute', width: 1, height: 1, overflow: 'hidden' },
});
