import { createContext } from 'react';

/**
 * True around screens that stand behind the lock or the privacy shield. An open sheet is a window of its own, above both:
 * it disappears by itself, and is as it was when they are in use again.
 */
export const SheetsHidden = createContext(false);
