import { memo } from 'react';

import { Divider } from '@/ui/shared/Divider';
import { Pill } from '@/ui/shared/Pill';
import { Row } from '@/ui/shared/Row';

import type { PickerRow } from '../requestPicker';

interface Props {
  row: PickerRow;
  first: boolean;
  onOpen: (path: string) => void;
}

/** Something that the employee may ask for. */
export const NewRequestRow = memo(function NewRequestRow({ row, first, onOpen }: Props) {
  const { tone, icon, title, sub, chip, target } = row;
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
        a11yExtra={chip}
        trailing={chip ? <Pill pill={{ tone: 'red', label: chip }} /> : null}
      />
    </>
  );
});
