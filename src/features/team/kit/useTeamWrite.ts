import type { Failure } from '@/core/feature/failureOf';
import { listOf, textOf } from '@/core/feature/parse';
import type { ScreenRead } from '@/core/feature/useScreenRead';
import { useWrite, type Write } from '@/core/feature/useWrite';

/** The codes of a refusal: those of its fields, then its reason. */
export const codesOf = ({ fields, details }: Pick<Failure, 'fields' | 'details'>): string[] => [
  ...fields.map(({ code }) => code),
  ...listOf([details['reason']], textOf),
];

/**
 * For screens whose writes all answer with the whole of what they show. After any other end that is read again: the change
 * may have arrived, or somebody else was quicker.
 */
export function useTeamWrite<Data>(
  { put, reload }: Pick<ScreenRead<Data>, 'put' | 'reload'>,
  parse: (answer: unknown) => Data | null,
  refusal: (failure: Failure) => string | null,
): Write {
  const write = useWrite({ refusal });
  return {
    ...write,
    send: (change) =>
      write.send({
        ...change,
        after(end) {
          const data = 'answer' in end ? parse(end.answer) : null;
          if (data) put(data);
          else void reload();
        },
      }),
  };
}
