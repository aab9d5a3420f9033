import { useMemo, useState } from 'react';

import { isolateText } from '@/core/format/bidi';
import { useT } from '@/core/lang/useT';

import { isForbidden, useClientSkus } from '../../clientbook/reorderReads';
import { filterSkus, type SkuRow } from '../../clientbook/reorderRhythm';
import { Hint } from '../../kit/captions';
import { FigureTiles } from '../../kit/FigureTiles';
import { FileCard } from '../../kit/FileCard';
import { IconRow } from '../../kit/IconRow';
import { Waiting } from '../../kit/Notice';
import { TextLink } from '../../kit/TextLink';
import { StatusChip, statusText } from '../StatusChip';
import { rhythmLine, SkuSheet } from './SkuSheet';

const FIRST = 5;

/** What the client buys, with what is due on top. Whoever may not see that sees no card. */
export function PurchasesCard({ clientId }: { clientId: string }) {
  const t = useT();
  const { data, error, isPending } = useClientSkus(clientId);
  const rows = useMemo(() => filterSkus(data?.items ?? [], null, ''), [data]);
  const [chosen, setChosen] = useState<SkuRow | null>(null);
  const [showsAll, setShowsAll] = useState(false);
  if (isForbidden(error)) return null;
  const count = (...statuses: SkuRow['status'][]) =>
    String(rows.filter(({ status }) => statuses.includes(status)).length);
  return (
    <FileCard icon="cart-outline" title={t('reorder.title')}>
      {isPending && <Waiting />}
      <Hint text={!isPending && rows.length === 0 && t(data ? 'reorder.none' : 'reorder.failed')} />
      {rows.length > 0 && (
        <FigureTiles
          tiles={[
            { value: count('due', 'due_no_stock'), label: t('reorder.status.due') },
            { value: count('active'), label: t('reorder.status.active') },
            { value: count('lost'), label: t('reorder.status.lost') },
          ]}
        />
      )}
      {(showsAll ? rows : rows.slice(0, FIRST)).map((row) => (
        <IconRow
          key={row.key}
          icon="cube-outline"
          tone="gray"
          title={isolateText(row.item)}
          sub={rhythmLine(t, row)}
          says={statusText(t, row.status)}
          end={<StatusChip s={row.status} />}
          onPress={() => setChosen(row)}
        />
      ))}
      {rows.length > FIRST && (
        <TextLink
          label={t('clients.detail.showAll', { shown: rows.length })}
          open={showsAll}
          onPress={() => setShowsAll(!showsAll)}
        />
      )}
      <SkuSheet clientId={clientId} row={chosen} onClose={() => setChosen(null)} />
    </FileCard>
  );
}
