/** On the phone the faces are part of the installed app (`app.config.ts`), so the start waits for none of them. */
export const loadFonts = (): Promise<void> => Promise.resolve();
