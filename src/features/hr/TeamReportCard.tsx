import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { isWithdrawn } from '@/core/feature/failureOf';
import { useScreenRead } from '@/core/feature/useScreenRead';
import { tx, type ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import { Chips } from '@/ui/form/Chips';
import { PulseCard } from '@/ui/list/PulseCard';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { ReportPeriod } from './links';
import { fetchReport, type TeamReport } from './team-report/report';
import { periodChips } from './team-report/reportVM';
import { Summary } from './team-report/Summary';

interface Props {
  ctx: ViewContext;
  requestId: string;
  onOpenPdf: (period: ReportPeriod) => void;
}

/** How the person of a team request works. The next request begins with nothing: one person's score beside another's name would be worse than none. */
export const TeamReportCard = (props: Props) => <ReportCard key={props.requestId} {...props} />;

function ReportCard({ ctx, requestId, onOpenPdf }: Props) {
  const [period, setPeriod] = useState<ReportPeriod>('last6');
  const load = useCallback(() => fetchReport(requestId, period), [requestId, period]);
  const { phase, data, failure, reload } = useScreenRead(load);
  // the last report stays until the one of the other period is here
  const [held, hold] = useState<TeamReport | null>(null);
  if (data && data !== held) hold(data);
  const title = tx(ctx, 'team_request.report_title');
  if (!title || (failure && isWithdrawn(failure))) return null;
  const report = data ?? (phase === 'loading' ? held : null);
  const openPdf = tx(ctx, 'team_request.report_open_pdf');
  return (
    <PulseCard style={styles.card}>
      <Text variant="heading" accessibilityRole="header" style={styles.ink}>
        {title}
      </Text>
      <Chips sub a11yLabel={title} chips={periodChips(ctx, period)} onSelect={setPeriod} />
      {!report && phase === 'loading' && (
        <Text variant="meta" accessibilityLiveRegion="polite" style={styles.quiet}>
          {tx(ctx, 'team_request.report_loading')}
        </Text>
      )}
      {phase === 'error' && (
        <View accessibilityRole="alert" style={styles.error}>
          <Text variant="meta" style={styles.danger}>
            {tx(ctx, 'team_request.report_error')}
          </Text>
          <GhostButton label={ctx.t('today.try_again')} onPress={() => void reload()} />
        </View>
      )}
      {report && <Summary ctx={ctx} summary={report.summary} />}
      {report && openPdf && <GhostButton icon="doc" label={openPdf} onPress={() => onOpenPdf(period)} />}
    </PulseCard>
  );
}

const { primary, secondary, dangerInk } = tokens.textColors;
const styles = StyleSheet.create({
  card: { gap: 12, padding: 14 },
  error: { gap: 10 },
  ink: { color: primary },
  quiet: { color: secondary },
  danger: { color: dangerInk },
});
