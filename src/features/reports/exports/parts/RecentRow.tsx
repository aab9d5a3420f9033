import { ActivityIndicator } from 'react-native';

import type { IconName } from '@/ui/icon/glyphs';
import { Row } from '@/ui/list/Row';
import { Pill } from '@/ui/status/Pill';
import { tokens } from '@/ui/theme/tokens';

import type { JobState } from '../data/recentJobs';
import type { RecentJobRow } from '../model/hubVM';

const ICONS: Record<JobState, IconName> = { preparing: 'clock', ready: 'doc', failed: 'alert', expired: 'clock' };

interface Props {
  row: RecentJobRow;
  /** Its file is on the way. */
  busy: boolean;
  onPress: (row: RecentJobRow) => void;
}

/** One ordered file. A tap shares it, follows it, or opens its form again. */
export const RecentRow = ({ row, busy, onPress }: Props) => (
  <Row
    tile={row.tone}
    icon={ICONS[row.state]}
    title={row.title}
    meta={row.meta}
    a11yExtra={row.pill?.label}
    target={row.exportId}
    onOpen={() => onPress(row)}
    end={
      busy || row.state === 'preparing' ? (
        <ActivityIndicator color={tokens.textColors.secondary} />
      ) : (
        row.pill && <Pill pill={row.pill} />
      )
    }
  />
);
