/** The colours of the home's figures and of the snapshot. */
export const VIOLET = { accent: '#6C5DE3', deep: '#2A2455', tint: '#EEECFC' } as const;
