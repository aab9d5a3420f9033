import { type PropsWithChildren, Suspense, use } from 'react';

type Props = PropsWithChildren<{ freeze: boolean }>;

const NEVER = new Promise<never>(() => undefined);

function Hold({ freeze, children }: Props) {
  if (freeze) use(NEVER);
  return children;
}

/** Metro puts this in place of the package react-freeze, whose way of waiting makes React retry frozen screens without end. */
export function Freeze(props: Props) {
  return (
    <Suspense fallback={null}>
      <Hold {...props} />
    </Suspense>
  );
}
