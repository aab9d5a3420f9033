import { useLocalSearchParams } from 'expo-router';
import type { ComponentType } from 'react';

/** The page of one record, by the id in the path. Each record has a page of its own, also when one follows the other. */
export const routeTo = (Screen: ComponentType<{ id: string }>) =>
  function RecordRoute() {
    const { id } = useLocalSearchParams<{ id?: string | string[] }>();
    const wanted = [id].flat()[0] ?? '';
    return <Screen key={wanted} id={wanted} />;
  };
