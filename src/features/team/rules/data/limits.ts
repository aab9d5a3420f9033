/** The length of a brand day's reason, without the blanks around it. */
export const BRAND_REASON_MIN = 3;
export const BRAND_REASON_MAX = 200;
