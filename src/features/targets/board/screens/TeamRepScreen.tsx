import { View } from 'react-native';

import { run } from '@/core/format/names';
import { periodParts } from '@/core/format/periods';
import { useSalesBase } from '@/features/sales/useSalesBase';
import { Card } from '@/ui/list/Card';
import { StickyBar } from '@/ui/page/StickyBar';
import { TaskFrame } from '@/ui/page/TaskFrame';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { endTyping } from '../../kit/endTyping';
import { PiecesRow } from '../../kit/PiecesRow';
import { TargetPill } from '../../kit/TargetPill';
import { teamReviewPath } from '../../links';
import { editRows } from '../../matrix';
import { useMatrix } from '../data/useMatrix';
import { useRepEdit } from '../data/useRepEdit';
import { isPastMonth } from '../model/months';
import { defaultScope } from '../model/repEdit';
import { repEditorVM, repOp } from '../model/repEditorVM';
import { MatrixState } from '../parts/MatrixState';
import { ToggleRow } from '../parts/ToggleRow';
import { TotalCard } from '../parts/TotalCard';

interface Props {
  employeeId: string;
  brandId: string;
  period: string | null;
}

/** One person's pieces on a team's board. What is changed here waits on the phone until it is reviewed. */
export function TeamRepScreen({ employeeId, brandId, ...props }: Props) {
  const { ctx, nav, current, brands } = useSalesBase();
  const period = periodParts(props.period) ? String(props.period) : current;
  const { m, read } = useMatrix(brandId, period);
  const person = m && editRows(m).find(({ employee_id: id }) => id === employeeId);
  const scope = person ? defaultScope(person, isPastMonth(period, ctx.now)) : 'month';
  const { edit, setPieces, setScope, review } = useRepEdit(employeeId, brandId, period, scope);
  const frame = { onBack: nav.back, backLabel: ctx.t('common.back') };
  if (!m || !person) {
    return (
      <TaskFrame title={ctx.t('team_targets.title')} {...frame}>
        <MatrixState ctx={ctx} read={read} missing={ctx.t('team_targets.person_gone')} />
      </TaskFrame>
    );
  }

  const brandName = run(brands.find(({ id }) => id === brandId)?.name, ctx.lang);
  const view = repEditorVM(ctx, m, person, edit, { brandName, online: read.online });
  function goOn(): void {
    if (!m || !person || endTyping()) return;
    review(repOp(ctx, m, person, edit));
    nav.open(teamReviewPath(brandId, period));
  }
  const { chip, base, ...total } = view.total;
  return (
    <TaskFrame title={view.title} {...frame} bar={<StickyBar bottom={0} {...view.cta} onPress={goOn} />}>
      <View style={{ gap: 12 }}>
        <Text variant="meta" style={{ color: tokens.textColors.secondary }}>
          {view.subtitle}
        </Text>
        <TotalCard {...total} line={base} trailing={<TargetPill {...chip} />} />
        <Card>
          {view.rows.map((row, at) => (
            <PiecesRow key={row.sku} {...row} first={at === 0} disabled={!view.editable} onChange={setPieces} />
          ))}
        </Card>
        <ToggleRow toggle={view.toggle} onChange={(on) => setScope(on ? 'standing' : 'month')} />
      </View>
    </TaskFrame>
  );
}
