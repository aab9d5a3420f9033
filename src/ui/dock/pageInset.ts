/** Between the edges of the screen and what is on a page. */
export const pageInset = { paddingHorizontal: 16, paddingTop: 8 } as const;
