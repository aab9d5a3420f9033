import { CheckBox } from '@/ui/form/CheckBox';
import { tokens } from '@/ui/theme/tokens';

/** The drawing alone: the row around it is pressed, and has the role `checkbox`. */
export const Tick = ({ on, size = 22 }: { on: boolean; size?: number }) => (
  <CheckBox on={on} size={size} fill={tokens.textColors.redInk} />
);
