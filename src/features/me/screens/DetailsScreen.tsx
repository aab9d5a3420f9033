import { StyleSheet, View } from 'react-native';

import { usePathRead } from '@/core/feature/usePathRead';
import { GhostButton } from '@/ui/button/GhostButton';
import { Footnote } from '@/ui/looks/me/Footnote';
import { SkeletonCard } from '@/ui/status/SkeletonCard';
import { StatusBanner } from '@/ui/status/StatusBanner';

import { useMe } from '../data/useMe';
import { useMeCtx } from '../data/useMeCtx';
import { MY_DETAILS_API } from '../links';
import { detailsSource } from '../model/detailsSource';
import { detailsVM, parseDetails } from '../model/detailsVM';
import { DetailsRows } from '../parts/DetailsRows';
import { ErrorCard } from '../parts/ErrorCard';
import { SettingsPage } from '../parts/SettingsPage';
import { useMeNav } from '../useMeNav';

const FETCH: Readonly<Record<string, string>> = { hidden: 'not_served', offline_empty: 'error' };

/** What HR has on file of the employee. */
export function DetailsScreen() {
  const { snapshot, now, online } = useMe();
  const ctx = useMeCtx(now);
  const { open } = useMeNav();
  const { status, body, refresh } = usePathRead(detailsSource, MY_DETAILS_API, null);
  if (snapshot.gated) return null;
  const { boot, fallbackName } = snapshot;
  const details = body === null ? null : parseDetails(body);
  const view = detailsVM(ctx, { boot, fallbackName, online, details, fetch: FETCH[status] ?? status });
  const { title, rows, pending, error, offlineNote, note, correct } = view;
  return (
    <SettingsPage title={title}>
      {offlineNote && <StatusBanner variant="offline" text={offlineNote} />}
      <View style={styles.rows}>{rows.length > 0 && <DetailsRows rows={rows} />}</View>
      {(pending || view.state === 'loading') && <SkeletonCard />}
      {error && <ErrorCard title={error.title} action={error.action} onAction={refresh} />}
      {note && <Footnote text={note} />}
      {correct && (
        <View style={styles.correct}>
          <GhostButton icon="pencil" label={correct.label} onPress={() => open(correct.target)} />
        </View>
      )}
    </SettingsPage>
  );
}

const styles = StyleSheet.create({ rows: { marginVertical: 10 }, correct: { marginTop: 22 } });
