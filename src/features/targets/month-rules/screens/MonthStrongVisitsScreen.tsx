/*
 * Lists one person's doubtful visits of a month, a row for each with its problems as red pills.
 * The id and month make the path, the read parses the answer, and the view model turns it into
 * rows under a heading with name, month and count. Loading, failure and absence are told apart by
 * the status and the number of rows.
 */
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { useCtx } from '@/core/feature/useCtx';
import { useNow } from '@/core/feature/useNow';
import { isolate } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { isRuleCode, reasonText } from '@/features/field/flagReason';
import { Divider } from '@/ui/list/Divider';
import { PulseCard } from '@/ui/list/PulseCard';
import { SkeletonCard } from '@/ui/read/SkeletonCard';
import { Pill } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { KpiPage } from '../../kpi/KpiPage';
import { QuietLine } from '../../kpi/QuietLine';
import { useKpiRead } from '../../kpiRead';
import { parseStrongVisits, strongVisitsPath } from '../data/strongVisits';
import { strongVisitsVM, type StrongVisitsView } from '../model/strongVisitsVM';
import { SectionHead } from '../parts/SectionHead';

interface Props {
  /**
   * An empty id or month gives no path, and the page then says that there are no such visits.
   */
  employeeId: string;
  month: string;
  /** Only shown: it comes from the address. */
  name: string | null;
}

/** The visits of one person and month that the rules find gravely doubtful. */
export function MonthStrongVisitsScreen({ employeeId, month, name }: Props) {
  const ctx = useCtx(useNow());
  const { t } = ctx;
  const path = employeeId && month ? strongVisitsPath(employeeId, month) : null;
  const { status, data } = useKpiRead(path, parseStrongVisits, { namesMonth: true });
  // Only codes that pass isRuleCode are turned into text; for others the view model receives null.
  const vm = data && strongVisitsVM(ctx, data, (code) => (isRuleCode(code) ? reasonText(ctx, code) : null));
  // Three cases share one message: a hidden read, no path, and an answer without rows. Before data
  // arrives vm is empty and the length is undefined, not 0, so a loading page does not yet claim
  // that there is nothing.
  const isMissing = status === 'hidden' || path === null || vm?.rows.length === 0;
  // These conditions are separate and not a chain, so if the read still holds data while offline,
  // the failure line stands above the rows and does not replace them.
  return (
    <KpiPage title={t('monthRules.m_strong_findings')} refresh>
      {status === 'loading' && <SkeletonCard />}
      {(status === 'offline' || status === 'error') && <QuietLine text={t('kpi.couldnt_load')} />}
      {isMissing && <QuietLine text={t('monthRules.no_strong_visits')} />}
      {vm && vm.rows.length > 0 && (
        <PulseCard style={styles.card}>
          <SectionHead label={joined(name && isolate(name), vm.month) ?? ''} count={vm.count} tone="red" />
          {vm.rows.map((visit, at) => (
            <Fragment key={visit.key}>
              {at > 0 && <Divider inset={0} />}
              <VisitRow visit={visit} />
            </Fragment>
          ))}
        </PulseCard>
      )}
    </KpiPage>
  );
}

/**
 * The client leads when there is one, with the date beneath; otherwise the date moves up and is
 * not repeated. The problem texts are the keys of the pills, so they must differ within one visit.
 */
const VisitRow = ({ visit: { date, client, problems } }: { visit: StrongVisitsView['rows'][number] }) => (
  <View accessible accessibilityLabel={joinA11y(date, client, ...problems)} style={styles.row}>
    <Text variant="body" weight="semibold" style={styles.ink}>
      {client ?? date}
    </Text>
    {client && (
      <Text variant="meta" style={styles.quiet}>
        {date}
      </Text>
    )}
    <View style={styles.problems}>
      {problems.map((problem) => (
        <Pill key={problem} pill={{ tone: 'red', label: problem }} />
      ))}
    </View>
  </View>
);

const styles = StyleSheet.create({
  card: { paddingTop: 14, paddingBottom: 6, paddingHorizontal: 16 },
  row: { gap: 4, paddingVertical: 12 },
  ink: { color: tokens.textColors.primary },
  quiet: { color: tokens.textColors.secondary },
  problems: { flexDirection: 'row', flexWrap: 'wrap', gap: 6, marginTop: 2 },
});
