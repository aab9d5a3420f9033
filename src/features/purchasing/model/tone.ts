export type BadgeTone = 'ink' | 'red' | 'amber' | 'green' | 'blue' | 'stone';

/** What a badge or an alert says. An alert's text may carry `<b>` marks. */
export interface Toned {
  readonly tone: BadgeTone;
  readonly text: string;
}

export type Dot = 'done' | 'cur' | 'todo';

/** The dots of a scale that stands at `index`. */
export const dotsOf = (count: number, { index, settled }: { index: number; settled: boolean }): Dot[] =>
  Array.from({ length: count }, (_, at) =>
    at < index || (at === index && settled) ? 'done' : at === index ? 'cur' : 'todo',
  );

/** Text runs, never markup. */
export const parseBold = (text: string): { text: string; bold: boolean }[] =>
  text
    .split(/<b>([\s\S]*?)<\/b>/)
    .map((run, at) => ({ text: run, bold: at % 2 === 1 }))
    .filter((run) => run.bold || run.text);
