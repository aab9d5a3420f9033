import { blocked } from '../../kit/blocked';
import { useActivitiesBase } from '../../kit/useBase';
import { ActivityForm } from './ActivityForm';

export function NewActivityScreen() {
  const base = useActivitiesBase();
  return blocked(base.served?.post) || <ActivityForm base={base} report={null} />;
}
