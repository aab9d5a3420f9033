import type { ComponentProps } from 'react';

import { useT } from '@/core/lang/useT';

import { Sheet } from '../kit/Sheet';
import { AreaPicker } from './AreaPicker';

interface Props extends ComponentProps<typeof AreaPicker> {
  visible: boolean;
  onClose: () => void;
}

export const AreaPickerSheet = ({ visible, onClose, ...picker }: Props) => (
  <Sheet visible={visible} onClose={onClose} title={useT()('areas.title')}>
    <AreaPicker {...picker} />
  </Sheet>
);
