import { expect, test, vi } from 'vitest';

import type { Clock } from '@/platform/clock/clock';
import type { Measurable } from '@/platform/keyboard/port';

import { createFirstError } from './firstError';

const at = (y: number, height = 40): Measurable => ({ measureInWindow: (tell) => tell(0, y, 300, height) });

function scrolledForm() {
  let due: (() => void) | null = null;
  const after = (_ms: number, run: () => void) => {
    due = run;
    return () => (due = null);
  };
  const form = createFirstError({ after } as unknown as Clock);
  const scrollTo = vi.fn<(to: { y: number }) => void>();
  form.scrollsIn({ getInnerViewRef: () => at(-900, 2000), scrollTo });
  async function scrolls(): Promise<number[]> {
    due?.();
    due = null;
    await new Promise((done) => setTimeout(done));
    return scrollTo.mock.calls.map(([{ y }]) => y);
  }
  return { form, scrolls };
}

test('a try goes to the highest wrong field that is drawn, and typing after it moves nothing', async () => {
  const { form, scrolls } = scrolledForm();
  form.mark(at(100));
  expect(await scrolls()).toEqual([]);

  form.tried();
  form.mark(at(-890), true);
  form.mark(at(-500));
  form.mark(at(-800, 0));
  form.mark(at(-700))();
  expect(await scrolls()).toEqual([344]);

  form.mark(at(-600));
  expect(await scrolls()).toEqual([344]);
});

test('a refusal that comes later from the server is brought into view too', async () => {
  const { form, scrolls } = scrolledForm();
  form.tried();
  expect(await scrolls()).toEqual([]);
  form.mark(at(-890), true);
  expect(await scrolls()).toEqual([0]);
});
