/** A browser keeps them to itself. */
export const openSettings = async (): Promise<void> => undefined;
