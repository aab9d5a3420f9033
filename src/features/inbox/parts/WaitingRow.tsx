import { memo } from 'react';

import { Row } from '@/ui/list/Row';
import { Pill } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';

import type { WaitingApproval } from '../model/waitingRow';
import { TONE_TILE } from './rowTokens';
import { Time } from './Time';

interface Props {
  row: Pick<WaitingApproval, 'tone' | 'tile' | 'title' | 'meta' | 'target' | 'pill' | 'time'>;
  onOpen?: (target: string) => void;
  chevron?: boolean;
}

/** A request that waits for the employee's decision, or has had it. */
export const WaitingRow = memo(function WaitingRow({ row, onOpen, chevron = true }: Props) {
  const { tone, tile, title, meta, target, pill, time } = row;
  return (
    <Row
      tile={TONE_TILE[tone]}
      icon={tile}
      title={title}
      meta={meta}
      target={target}
      onOpen={onOpen}
      chevron={chevron}
      trailing={pill ? <Pill pill={pill} /> : time ? <Time text={time} /> : null}
      a11yExtra={joinA11y(pill?.label, time) || null}
    />
  );
});
