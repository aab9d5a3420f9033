import { isManager } from '../../reading/fieldViewer';
import { useBase } from '../../reading/useBase';
import type { Opening } from '../model/choices';
import { RepVisitsScreen } from './RepVisitsScreen';
import { TeamVisitsScreen } from './TeamVisitsScreen';

/** A manager's team, and anybody else's own visits. */
export function VisitsScreen(opening: Opening) {
  const { fc, viewer } = useBase();
  if (fc.gated) return null;
  return isManager(viewer) ? <TeamVisitsScreen {...opening} /> : <RepVisitsScreen employeeId={null} {...opening} />;
}
