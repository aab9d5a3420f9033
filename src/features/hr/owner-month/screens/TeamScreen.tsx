/*
 * Shows the approved leave and claims of one month, with a stepper to move between months. The
 * chosen month makes the loader, the loader feeds the read, and `teamVM` turns the answer into two
 * sections. A spinner, a line of text or the sections appear, depending on how the read stands.
 */
import { useCallback, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { useScreenRead } from '@/core/feature/useScreenRead';
import { monthYear } from '@/core/format/figures';
import { currentPeriod, nextPeriod, previousPeriod } from '@/core/format/periods';
import { MonthStepper } from '@/ui/looks/glass/MonthStepper';
import { TaskFrame } from '@/ui/page/TaskFrame';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { fetchTeamApproved } from '../data/fetchTeamApproved';
import { teamVM } from '../model/teamVM';
import { TeamSection } from '../parts/TeamSection';

/** "/owner/team": the leave and the expenses that were approved, month by month. */
export function TeamScreen() {
  const ctx = useCtx(useNow());
  const { t } = ctx;
  const { back } = useNav();
  // Follows the clock at each render, while `month` only starts from it and then changes through
  // the stepper.
  const thisMonth = currentPeriod(ctx.now);
  const [month, setMonth] = useState(thisMonth);
  const [open, setOpen] = useState<string | null>(null);
  // Depends on `month`, so each month has its own loader; without that it would go on fetching the
  // month the screen opened with.
  const load = useCallback(() => fetchTeamApproved(month), [month]);
  const { phase, data, failure, refreshing } = useScreenRead(load);
  const isLoading = phase === 'loading' || refreshing;
  // Data alone is not enough: during a refresh or after a failure the rows are hidden, even if an
  // earlier answer is still held.
  const vm = data && !isLoading && !failure ? teamVM(ctx, data) : null;
  // A failure takes precedence over the notice for an empty month. Being offline and timing out
  // share one text, and other failures get the second.
  const words = failure
    ? t(failure.kind === 'offline' || failure.code === 'timeout' ? 'owner.team_offline' : 'owner.team_failed')
    : vm?.empty;
  // One key serves both sections, so opening a claim closes an open leave row. Tapping the open
  // row again sets the key to null.
  const section = { open, onToggle: (key: string) => setOpen(key === open ? null : key) };

  // In the current month `onNext` is undefined, so the stepper cannot go into the future. The
  // comparison is between strings and relies on periods sorting in order of time.
  return (
    <TaskFrame
      title={t('owner.team_title')}
      onBack={back}
      backLabel={t('common.back')}
      page={month}
      refresh
      top={
        <MonthStepper
          label={monthYear(ctx, month) ?? month}
          prevLabel={t('owner.previous_month')}
          nextLabel={t('owner.next_month')}
          onPrev={() => setMonth(previousPeriod(month))}
          onNext={month < thisMonth ? () => setMonth(nextPeriod(month)) : undefined}
        />
      }
    >
      {isLoading && <ActivityIndicator color={tokens.textColors.secondary} style={styles.wait} />}
      {!isLoading && words ? (
        <Text variant="body" accessibilityRole={failure ? 'alert' : 'text'} style={styles.words}>
          {words}
        </Text>
      ) : null}
      {vm && (
        <View>
          <TeamSection {...section} title={vm.leaveTitle} lines={vm.leave} />
          <TeamSection {...section} title={vm.claimsTitle} lines={vm.claims} />
        </View>
      )}
    </TaskFrame>
  );
}

const styles = StyleSheet.create({
  wait: { paddingVertical: 48 },
  words: { paddingVertical: 48, textAlign: 'center', color: tokens.textColors.secondary },
});
