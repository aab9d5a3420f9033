import { useLocalSearchParams } from 'expo-router';

import { PlayerScreen } from './PlayerScreen';

/** A parameter that is given twice arrives as a list. */
const one = (value: string | string[] | undefined): string => [value].flat()[0] ?? '';

export function LessonRoute() {
  const { id, course_id: courseId } = useLocalSearchParams<{ id: string; course_id?: string }>();
  return <PlayerScreen lessonId={one(id)} courseId={one(courseId) || null} />;
}
