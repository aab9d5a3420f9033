/** How many items a long list draws at first, and how many screens of them it keeps mounted. */
export const LIST_TUNING = { initialNumToRender: 14, windowSize: 9 } as const;
