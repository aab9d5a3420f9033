import { LocalRouteParamsContext } from 'expo-router/build/Route';
import { use } from 'react';

const NONE = {};

/**
 * Metro puts this in place of the router's own, which decodes a second time what the address has already given: a name
 * with "%20" in it would arrive as another name.
 */
export const useLocalSearchParams = (): Readonly<Record<string, unknown>> => use(LocalRouteParamsContext) ?? NONE;
