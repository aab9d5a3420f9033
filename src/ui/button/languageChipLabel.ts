/** The language that the app does not speak now, under its own name: who needs it can read it. */
export const languageChipLabel = (isArabicUi: boolean): string => (isArabicUi ? 'English' : 'العربية');
