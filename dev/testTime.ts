/**
 * Tests begin on a plain working morning, and the clock goes on from there: no date and no midnight decides about them.
 * `TEST_TIME=2026-12-31T22:30:00Z npm run unit` tries another moment.
 */
const START = process.env['TEST_TIME'] ?? '2027-01-13T07:00:00Z';

/** Goes to browsers and the Android bundle as a text: it uses nothing from outside, and no arrow that tsx would name. */
function moveDate(ms: number): void {
  const { now } = Date;
  Date.now = () => now() + ms;
  globalThis.Date = new Proxy(Date, {
    construct(real, args, made) {
      return Reflect.construct(real, args.length > 0 ? args : [real.now()], made) as Date;
    },
  });
}

// the files of one worker follow each other in one time
const worker = globalThis as { testsAheadMs?: number };
if (worker.testsAheadMs === undefined) {
  worker.testsAheadMs = Date.parse(START) - Date.now();
  moveDate(worker.testsAheadMs);
}

export const MOVE_DATE = `(${moveDate.toString()})(${worker.testsAheadMs});`;
