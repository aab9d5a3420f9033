import { useLocalSearchParams } from 'expo-router';
import { Fragment, type ReactNode } from 'react';

/** Null when it is absent, or was given twice. */
type Param = (name: string) => string | null;

/** All that a route file needs. Other parameters start the screen afresh, as its choices begin from them. */
export const fieldRoute = (screen: (param: Param) => ReactNode) =>
  function Route() {
    const params: Readonly<Record<string, unknown>> = useLocalSearchParams();
    const asked: (string | null)[] = [];
    const drawn = screen((name) => {
      const value = typeof params[name] === 'string' ? params[name] : null;
      asked.push(value);
      return value;
    });
    return <Fragment key={asked.join('|')}>{drawn}</Fragment>;
  };
