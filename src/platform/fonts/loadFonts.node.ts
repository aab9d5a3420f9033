/** Tests draw no letters. */
export const loadFonts = (): Promise<void> => Promise.resolve();
