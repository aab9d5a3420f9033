import { mirrorChevron } from '@/core/format/direction';

import { RoundIcon } from './RoundIcon';

interface Props {
  onPress: () => void;
  accessibilityLabel: string;
}

/** Back points to where reading starts: to the right in Arabic. */
export function RoundBack(props: Props) {
  return <RoundIcon icon={mirrorChevron('chevronLeft', 'chevronRight')} {...props} />;
}
