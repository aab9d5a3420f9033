// How much a request may hold. The stand-in server checks the same numbers, so nothing is imported here.

/** Characters of the employee's own words about a leave. */
export const LEAVE_DETAILS_MAX = 1000;
/** A sick leave that lasts more days than this needs a medical report. */
export const SICK_DAYS_WITHOUT_REPORT = 3;
/** Photos of the activity for which a leave was taken. */
export const PHOTOS_MAX = 5;

/** Characters of the employee's own words about an expense. */
export const CLAIM_EXPLANATION_MAX = 1000;
/** Characters of one answer about an expense, such as the destination. */
export const DETAIL_MAX = 200;
export const RECEIPTS_MAX = 10;
/** From this many dinars on, the owner decides on a claim as well. */
export const OWNER_THRESHOLD = 1_000_000;

/** Characters of a request to HR: the letter about a bonus is written in it. */
export const HR_BODY_MAX = 3000;
/** Characters of the name of whoever gets a letter. */
export const ADDRESSEE_MAX = 200;
export const PASSPORT_NUMBER_MAX = 20;

/** Characters of the name of an outside invoice's client, of its number and of the note. */
export const INVOICE_CLIENT_MAX = 200;
export const INVOICE_NO_MAX = 60;
export const INVOICE_NOTE_MAX = 1000;
export const INVOICE_LINES_MAX = 200;
export const INVOICE_PHOTOS_MAX = 10;
/** Of one product on an invoice. */
export const PIECES_MAX = 999_999;
