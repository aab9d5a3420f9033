import { linkForLegacy, linkToRef, type PushLink, type PushLinks } from '@/core/nav/links';
import { pathOf } from '@/core/net/paths';

export const EVENTS_PATH = '/doctor-events';
export const eventPath = (id: string): string => pathOf(EVENTS_PATH, id);
export const NEW_EVENT_PATH = `${EVENTS_PATH}/new`;
export const NEW_REPORT_PATH = `${NEW_EVENT_PATH}?mode=report`;
export const COMPLIANCE_PATH = `${EVENTS_PATH}/compliance`;
export const editEventPath = (id: string): string => pathOf(EVENTS_PATH, id, 'edit');
export const guestsPath = (id: string): string => pathOf(EVENTS_PATH, id, 'guests');

/** The older pages, to which nothing in the app leads. */
export const LEGACY_EVENTS_PATH = '/events';
export const legacyEventPath = (...parts: string[]): string => pathOf(LEGACY_EVENTS_PATH, ...parts);

export const ACTIVITIES_PATH = '/activities';
export const NEW_ACTIVITY_PATH = `${ACTIVITIES_PATH}/new`;
export const activityPath = (id: string): string => pathOf(ACTIVITIES_PATH, id);
export const editActivityPath = (id: string): string => pathOf(ACTIVITIES_PATH, id, 'edit');
/** Lets an employee write activity reports. */
export const POST_ACTIVITIES_CAPABILITY = 'activities.post';

const toEvent = linkToRef('event', EVENTS_PATH, EVENTS_PATH);

const toActivity: PushLink = ({ activity_id: activityId }, ref) => {
  const id = ref?.type === 'activity' ? ref.id : activityId;
  return id ? activityPath(id) : ACTIVITIES_PATH;
};

export const eventsPushLinks: PushLinks = {
  'event.published': toEvent,
  'event.reminder': toEvent,
  'event.full': toEvent,
  'event.activity_due': (_push, _ref, { serves }) => (serves(POST_ACTIVITIES_CAPABILITY) ? NEW_ACTIVITY_PATH : null),
  'activity.submitted': toActivity,
  'activity.decided': toActivity,
  event: linkForLegacy(({ id }) => (id ? legacyEventPath(id) : LEGACY_EVENTS_PATH)),
};
