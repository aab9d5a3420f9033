/** The text size of the labels in an answer's charts. */
export const AXIS_SIZE = 11;
