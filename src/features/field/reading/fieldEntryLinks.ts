/*
 * Decides which entries to the field reports a viewer is offered, from what is served and whether
 * the viewer leads others. One path can stand behind two entries, one's own and the team's, of
 * which a viewer gets at most one.
 */
import {
  CLIENT_SEARCH_PATH,
  DAILY_PATH,
  MY_VISITS_PATH,
  OPPORTUNITIES_PATH,
  PHARMACIES_PATH,
  VISITS_PATH,
} from '../links';
import type { FieldServed } from './fieldServed';
import { type FieldViewer, isManager } from './fieldViewer';

const link = (isOffered: boolean, path: string): string | null => (isOffered ? path : null);

/** The ways into the field reports. Each is null where it is not for this viewer. */
export function fieldEntryLinks(served: FieldServed, viewer: FieldViewer) {
  // A rep who manages people counts as leading, yet keeps `myVisits` beside `teamVisits`; `myPace`
  // goes to those who lead nobody.
  const leads = isManager(viewer);
  return {
    myVisits: link(served.visits && (!leads || viewer.repManager), MY_VISITS_PATH),
    myPace: link(served.visits && !leads, VISITS_PATH),
    dailyReport: link(served.daily, DAILY_PATH),
    teamVisits: link(served.visits && leads, VISITS_PATH),
    myPharmacies: link(served.pharmacies && !leads, PHARMACIES_PATH),
    teamPharmacies: link(served.pharmacies && leads, PHARMACIES_PATH),
    clientSearch: link(served.clients, CLIENT_SEARCH_PATH),
    opportunities: link(served.opportunities, OPPORTUNITIES_PATH),
  };
}
