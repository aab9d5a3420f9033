import type { Failure } from '@/core/feature/failureOf';
import { listOf, textOf } from '@/core/feature/parse';
import { useRecordWrite } from '@/core/feature/useRecordWrite';
import type { ScreenRead } from '@/core/feature/useScreenRead';
import type { Write } from '@/core/feature/useWrite';

/** The codes of a refusal: those of its fields, then its reason. */
export const codesOf = ({ fields, details }: Pick<Failure, 'fields' | 'details'>): string[] => [
  ...fields.map(({ code }) => code),
  ...listOf([details['reason']], textOf),
];

/**
 * For screens whose writes all answer with the whole of what they show. After any other end that is read again: the change
 * may have arrived, or somebody else was quicker. `shown`: see `useRecordWrite`, for buttons that go with what they change.
 */
export function useTeamWrite<Data>(
  { put, reload }: Pick<ScreenRead<Data>, 'put' | 'reload'>,
  parse: (answer: unknown) => Data | null,
  refusal: (failure: Failure) => string | null,
  shown: unknown = null,
): Write {
  const write = useRecordWrite({ refusal, shown });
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
