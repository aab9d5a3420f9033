import { usePathRead } from '@/core/feature/usePathRead';
import { pathOf } from '@/core/net/paths';

import type { ActivitiesBase } from '../../kit/useBase';
import { anyActivities } from '../../rights';
import { parseActivity } from '../report';

export const useActivity = ({ source, served }: ActivitiesBase, id: string) =>
  usePathRead(source, served && anyActivities(served) && id ? pathOf('/activities', id) : null, null, {
    parse: parseActivity,
  });
