import { useLocalSearchParams } from 'expo-router';

import { blocked } from '../../kit/blocked';
import { useEventsBase } from '../../kit/useBase';
import { EventForm } from './EventForm';

export function NewEventRoute() {
  const base = useEventsBase();
  const mode = useLocalSearchParams()['mode'] === 'report' ? 'report' : 'event';
  return blocked(base.served?.manage) || <EventForm key={mode} base={base} mode={mode} event={null} />;
}
