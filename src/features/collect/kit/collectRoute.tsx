import { useLocalSearchParams } from 'expo-router';
import { Fragment, type ReactNode } from 'react';

type Param = (name: string) => string;

/** A route's component. Another parameter makes another screen, or one account's picks would stay for the next. */
export const collectRoute = (draw: (param: Param) => ReactNode) =>
  function CollectRoute() {
    const params = useLocalSearchParams();
    const param: Param = (name) => [params[name]].flat()[0] ?? '';
    return <Fragment key={JSON.stringify(params)}>{draw(param)}</Fragment>;
  };

/** Null for anything but a whole number. Zero is a salesman's too. */
export const numberParam = (text: string, digits = 15): number | null =>
  /^\d+$/.test(text) && text.length <= digits ? Number(text) : null;
