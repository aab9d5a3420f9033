import { View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { UnitsValue } from '@/ui/read/UnitsValue';

import type { Figures } from './useFigures';

/** Narrow enough for the end of a title's line. */
export const FiguresToggle = ({ ctx, toggle }: { ctx: ViewContext; toggle: Figures['toggle'] }) =>
  toggle && (
    <View style={{ minWidth: 116 }}>
      <UnitsValue mode={toggle.mode} units={ctx.t('sales.units')} value={ctx.t('sales.value')} onChange={toggle.set} />
    </View>
  );
