import { memo } from 'react';

import { Divider } from '@/ui/shared/Divider';
import { Pill } from '@/ui/shared/Pill';
import { Row } from '@/ui/shared/Row';
import type { TileTone } from '@/ui/shared/tones';

import { requestPath } from '../links';
import type { LeaveListRow } from '../model/leaveVM';

interface Props {
  row: LeaveListRow;
  first: boolean;
  onOpen: (path: string) => void;
  /** Otherwise the outcome colours the tile. */
  tile?: TileTone;
}

/** One leave on the leave page. */
export const LeaveRow = memo(function LeaveRow({ row, first, onOpen, tile = row.tone }: Props) {
  const { id, title, meta, pill } = row;
  return (
    <>
      {!first && <Divider />}
      <Row
        tile={tile}
        icon="cal"
        title={title}
        meta={meta}
        target={requestPath(id)}
        onOpen={onOpen}
        chevron={false}
        a11yExtra={pill?.label}
        end={pill && <Pill pill={pill} />}
      />
    </>
  );
});
