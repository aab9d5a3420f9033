export const ME_PATH = '/me';
export const DETAILS_PATH = '/me/details';
export const LANGUAGE_PATH = '/me/language';
export const HOME_SHORTCUTS_PATH = '/me/shortcuts';
export const NOTIFICATIONS_PATH = '/me/notifications';
export const OFFLINE_PATH = '/me/offline';
export const FEEDBACK_PATH = '/me/feedback';
export const SAMPLE_APPROVERS_PATH = '/me/sample-approvers';
/** What the phone still has to send. */
export const SYNC_QUEUE_PATH = '/sync-queue';
/** The list of the app's own videos. */
export const GUIDE_PATH = '/me/guide';
export const guidePlayPath = (n: number): string => `/guide/${n}`;

// above the tabs
export const PASSWORD_PATH = '/password';
export const SAMPLE_APPROVERS_ADD_PATH = '/sample-approvers/add';

// pages of other areas
export const TEAM_RULES_PATH = '/me/team-rules';
export const TEAM_STRUCTURE_PATH = '/me/team-structure';
export const PO_ALERTS_PATH = '/po/notify';
/** The form that asks HR to correct what it has on file. */
export const CORRECT_DETAILS_PATH = '/requests/hr?kind=data_correction';

/** Of the app API. */
export const MY_DETAILS_API = '/me/details';
