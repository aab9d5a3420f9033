import { Divider } from '@/ui/list/Divider';
import { Row } from '@/ui/list/Row';
import { Pill } from '@/ui/status/Pill';
import type { TileTone } from '@/ui/theme/tones';

import { requestPath } from '../links';
import type { LeaveListRow } from '../model/leaveVM';

interface Props {
  row: LeaveListRow;
  first: boolean;
  onOpen: (path: string) => void;
}

/** A leave that is still to come. */
export const UpcomingRow = (props: Props) => <LeaveRow {...props} tile="trust" />;

/** One that is over or came to nothing, in the colour of its outcome. */
export const HistoryRow = (props: Props) => <LeaveRow {...props} tile={props.row.tone} />;

function LeaveRow({ row, first, onOpen, tile }: Props & { tile: TileTone }) {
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
        trailing={pill && <Pill pill={pill} />}
      />
    </>
  );
}
