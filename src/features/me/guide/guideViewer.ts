import type { MeSnapshot } from '../data/readMe';
import { type GuideAudience, guideAudience } from './guideCatalogue';

export interface GuideViewer {
  readonly audience: GuideAudience;
  /** May ask for designs. */
  readonly design: boolean;
}

/** Who looks at the guide; null while nothing of the employee may be shown. */
export function guideViewer(snapshot: MeSnapshot): GuideViewer | null {
  if (snapshot.gated) return null;
  const { employee, served_capabilities: served = [] } = snapshot.boot ?? {};
  return {
    audience: guideAudience(employee?.role_code ?? null, employee?.is_owner === true, employee?.is_hr),
    design: served.includes('design.requests'),
  };
}
