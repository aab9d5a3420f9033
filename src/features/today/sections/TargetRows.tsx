import { Fragment, useMemo } from 'react';

import { listOf, recordOf } from '@/core/feature/parse';
import { run } from '@/core/format/names';
import { cmTargetPeriods } from '@/core/format/periods';
import type { ViewContext } from '@/core/format/viewContext';
import { salesPaths } from '@/features/sales/apiPaths';
import { useSalesContext } from '@/features/sales/useSalesContext';
import { useSalesRead } from '@/features/sales/useSalesRead';
import { parseMatrix, teamCounts } from '@/features/targets/matrix';
import { Divider } from '@/ui/list/Divider';
import { Tile } from '@/ui/list/Tile';
import { joinA11y } from '@/ui/text/joinA11y';

import { targetsRowVM } from '../model/targetsRowVM';
import { RowShell, RowWords } from '../parts/RowShell';

const OF_V2 = (body: unknown) => matricesOf(body, true);
const OF_V1 = (body: unknown) => matricesOf(body, false);
const matricesOf = (body: unknown, v2: boolean) =>
  listOf(recordOf(body)['matrices'], (matrix) => parseMatrix(matrix, { v2 })).map((matrix) => ({
    brandId: matrix.brand_id,
    period: matrix.period,
    counts: teamCounts(matrix),
  }));

interface Props {
  ctx: ViewContext;
  onOpen: (target: string) => void;
}

/** What is left to set, brand by brand; near the end of a month for the next one too. */
export function TargetRows({ ctx, onOpen }: Props) {
  const { served, boot } = useSalesContext();
  const brands = boot?.employee.brands ?? [];
  const brand_ids = served['targets.edit'] ? brands.map(({ id }) => id) : [];
  const path = brand_ids.length > 0 ? salesPaths.matrices({ brand_ids, periods: cmTargetPeriods(ctx.now) }) : null;
  const { data } = useSalesRead(path, { parse: served['targets.v2'] ? OF_V2 : OF_V1, optional: true });
  const rows = useMemo(
    () =>
      (data ?? []).flatMap(({ brandId, period, counts }) => {
        const name = boot?.employee.brands.find(({ id }) => id === brandId)?.name;
        const row = targetsRowVM(ctx, { counts, brandId, period, brandName: run(name, ctx.lang) });
        return row ? [{ ...row, id: `${row.key}:${period}` }] : [];
      }),
    [ctx, data, boot],
  );
  return rows.map(({ id, tone, title, meta, target }) => (
    <Fragment key={id}>
      <Divider />
      <RowShell target={target} onOpen={onOpen} label={joinA11y(title, meta)}>
        {(trailing) => (
          <>
            <Tile tone={tone} icon="target" />
            <RowWords title={title} meta={meta} />
            {trailing}
          </>
        )}
      </RowShell>
    </Fragment>
  ));
}
