import { memo } from 'react';

import { Divider } from '@/ui/list/Divider';
import { Row } from '@/ui/list/Row';
import { Pill } from '@/ui/status/Pill';

import type { RqRow } from '../rqRows';

interface Props {
  row: RqRow;
  first: boolean;
  onOpen: (path: string) => void;
}

/** A request that the owner decides. */
export const RqRowItem = memo(function RqRowItem({ row, first, onOpen }: Props) {
  const { tone, icon, title, sub, pill, target } = row;
  return (
    <>
      {!first && <Divider />}
      <Row
        tile={tone}
        icon={icon}
        title={title}
        meta={sub}
        target={target}
        onOpen={onOpen}
        chevron={false}
        a11yExtra={pill?.label ?? null}
        alignTop
        trailing={pill && <Pill pill={pill} />}
      />
    </>
  );
});
