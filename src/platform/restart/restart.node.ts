/** Tests go on in the same process. */
export const restartRuntime = (_reason: string): Promise<boolean> => Promise.resolve(false);
