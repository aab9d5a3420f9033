import { createRecorder } from './recorder';

/** Tests read `reporter.reports`, and empty it before they begin. */
export const reporter = createRecorder();
