/*
 * Shows a single button at the bottom of the screen; `does` settles whether a press checks the
 * answer or skips it.
 */
import type { ActionVM } from '../model/barsVM';
import { BottomBar } from './BottomBar';
import { DarkButton } from './DarkButton';

interface Props {
  vm: ActionVM;
  bottom: number;
  onCheck: () => void;
  onSkip: () => void;
}

export const ActionBar = ({ vm: { does, ...button }, bottom, onCheck, onSkip }: Props) => (
  <BottomBar bottom={bottom}>
    <DarkButton {...button} onPress={does === 'check' ? onCheck : onSkip} />
  </BottomBar>
);
