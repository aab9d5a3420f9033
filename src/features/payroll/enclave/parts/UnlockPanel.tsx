/*
 * Shows the unlock card in place of a locked screen, with grey rows under it. The panel does not
 * hand a result back: `Enclave` watches the lock and swaps the panel for the screen once it opens.
 * The unlock body works on the shared sensitive machine and is told whether this panel is the one
 * in front. A forgotten code leads to the HR contact sheet, whose visibility is the panel's only
 * own state.
 */
import { Fragment, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';

import { useInView } from '@/core/feature/useInView';
import { useNav } from '@/core/feature/useNav';
import { useT } from '@/core/lang/useT';
import { sensitiveMachine } from '@/core/lock/lockRuntime';
import { HrContactSheet } from '@/features/access/HrContactSheet';
import { UnlockBody } from '@/features/access/UnlockBody';
import { appState } from '@/platform/app-state/appState';
import { Divider } from '@/ui/list/Divider';
import { PulseCard } from '@/ui/list/PulseCard';
import { TaskFrame } from '@/ui/page/TaskFrame';
import { StateCard } from '@/ui/status/StateCard';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

export function UnlockPanel() {
  const t = useT();
  const nav = useNav();
  // Only 'active' counts as in use; any other app state takes the panel out of the foreground.
  const isInUse = useSyncExternalStore(appState.subscribe, appState.current, appState.current) === 'active';
  // after a relock every screen of the stack is such a panel, and only the top one may ask for the finger
  const isInView = useInView();
  // Lives with the panel, so an unlock that removes the panel takes an open sheet along.
  const [helpOpen, setHelpOpen] = useState(false);
  // The title is the same whichever screen is locked, so it does not tell what the employee was
  // about to see.
  return (
    <TaskFrame title={t('services.payslips_and_documents')} onBack={() => nav.back()} backLabel={t('common.back')}>
      <StateCard icon="lock" title={t('today.confirm_its_you')} body={t('payroll.unlock_body')}>
        <UnlockBody
          machine={sensitiveMachine()}
          foreground={isInUse && isInView}
          purpose="sensitive"
          onForgot={() => setHelpOpen(true)}
        />
      </StateCard>
      <PlaceholderRows />
      <HrContactSheet visible={helpOpen} onClose={() => setHelpOpen(false)} />
    </TaskFrame>
  );
}

/** A hint of what lies behind the lock. */
const PlaceholderRows = () => (
  <View {...hidden()} style={styles.hint}>
    <PulseCard>
      {[130, 100, 150].map((width, at) => (
        <Fragment key={width}>
          {at > 0 && <Divider />}
          <View style={styles.row}>
            <View style={styles.tile} />
            <View style={styles.bars}>
              <View style={[styles.bar, { width }]} />
              <View style={[styles.bar, { width: width * 0.6 }]} />
            </View>
          </View>
        </Fragment>
      ))}
    </PulseCard>
  </View>
);

/**
 * Shared by the tiles and the bars, so that they look like one placeholder.
 */
const backgroundColor = tokens.tint.track;

/**
 * The bars get their width in the row: 130 above 78, 100 above 60, 150 above 90. The three widths
 * also serve as keys there and must stay distinct.
 */
const styles = StyleSheet.create({
  hint: { opacity: 0.5, marginTop: 16 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12 },
  tile: { width: 38, height: 38, borderRadius: 12, backgroundColor },
  bars: { gap: 8 },
  bar: { height: 9, borderRadius: 5, backgroundColor },
});
