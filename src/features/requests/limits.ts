// How much a request may hold. The stand-in server checks the same numbers, so nothing is imported here.

/** Characters of the employee's own words about a leave. */
export const LEAVE_DETAILS_MAX = 1000;
/** A sick leave that lasts more days than this needs a medical report. */
export const SICK_DAYS_WITHOUT_REPORT = 3;
/** Photos of the activity for which a leave was taken. */
export const PHOTOS_MAX = 5;
