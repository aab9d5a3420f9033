import { linkForLegacy, linkToRef, type PushLink, type PushLinks } from '@/core/nav/links';
import { pathOf } from '@/core/net/paths';

export const EVENTS_PATH = '/doctor-events';
export const eventPath = (id: string): string => pathOf(EVENTS_PATH, id);
export const ACTIVITIES_PATH = '/activities';
export const NEW_ACTIVITY_PATH = `${ACTIVITIES_PATH}/new`;
/** Lets an employee write activity reports. */
export const POST_ACTIVITIES_CAPABILITY = 'activities.post';

const toEvent = linkToRef('event', EVENTS_PATH, EVENTS_PATH);

const toActivity: PushLink = ({ activity_id: activityId }, ref) => {
  const id = ref?.type === 'activity' ? ref.id : activityId;
  return id ? pathOf(ACTIVITIES_PATH, id) : ACTIVITIES_PATH;
};

export const eventsPushLinks: PushLinks = {
  'event.published': toEvent,
  'event.reminder': toEvent,
  'event.full': toEvent,
  'event.activity_due': (_push, _ref, { serves }) => (serves(POST_ACTIVITIES_CAPABILITY) ? NEW_ACTIVITY_PATH : null),
  'activity.submitted': toActivity,
  'activity.decided': toActivity,
  event: linkForLegacy(({ id }) => (id ? pathOf('/events', id) : '/events')),
};
