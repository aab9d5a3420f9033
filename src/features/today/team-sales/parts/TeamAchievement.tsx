import { useMemo } from 'react';
import { View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { vendaroBiPaths } from '@/features/sales/biPaths';
import { NO_FILTERS } from '@/features/sales/biStore';
import { parseVendaroTab, type RepsTabBody } from '@/features/sales/channelTabs';
import { defaultPeriod } from '@/features/sales/period';
import { isNoTargetZero, isTeamPctOnly, lowestFirst, repRowsVM } from '@/features/sales/repRows';
import { useSalesContext } from '@/features/sales/useSalesContext';
import { useSalesRead } from '@/features/sales/useSalesRead';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { RepRowCell } from '@/ui/read/sales/RepRowCell';

const parseReps = (body: unknown): RepsTabBody | null => parseVendaroTab('reps', body);

function rowsOf(ctx: ViewContext, { rows, target, range, team_target }: RepsTabBody) {
  const counted = rows.filter((row) => !isTeamPctOnly(row) && !isNoTargetZero(row));
  const views = repRowsVM(ctx, counted, {
    money: false,
    expected: range?.expected_pct ?? null,
    period: defaultPeriod(ctx.now),
    target,
    teamTarget: team_target,
  });
  return lowestFirst(views, counted);
}

interface Props {
  ctx: ViewContext;
  onOpen: (target: string) => void;
}

/** The month of each representative. Who needs help stands first. */
export function TeamAchievement({ ctx, onOpen }: Props) {
  const { served } = useSalesContext();
  const slice = { period: defaultPeriod(ctx.now), filters: NO_FILTERS };
  const path = served['sales.vendaro.bi'] ? vendaroBiPaths.tab('reps', slice) : null;
  const { data, dimmed } = useSalesRead(path, { parse: parseReps });
  const rows = useMemo(() => (data && !dimmed ? rowsOf(ctx, data) : []), [ctx, data, dimmed]);
  return (
    rows.length > 0 && (
      <View>
        <SectionTitle title={ctx.t('today.team_achievement')} />
        {rows.map((row, at) => (
          <RepRowCell key={row.key} row={row} first={at === 0} last={at === rows.length - 1} onPress={onOpen} />
        ))}
      </View>
    )
  );
}
