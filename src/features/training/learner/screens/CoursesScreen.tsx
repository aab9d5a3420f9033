/*
 * Lists courses under a row of tabs. Tab and tag live in the address: choosing a chip replaces the
 * route, the new parameters change the read path, and the list follows from that, with no state
 * kept here.
 */
import { useLocalSearchParams } from 'expo-router';
import { useCallback, useMemo } from 'react';

import { FlatChipRow } from '@/ui/form/FlatChipRow';

import { coursesReadPath, parseCourses } from '../../data/courses';
import { TrainingListPage } from '../../kit/TrainingPage';
import { useTrainingPage } from '../../kit/useTrainingPage';
import { coursesPath } from '../../links';
import { type CoursesItem, coursesItems, coursesQuery, coursesTitle } from '../model/coursesVM';
import { CourseCell, CoverCourseCell } from '../parts/CourseCell';

export function CoursesScreen() {
  const params = useLocalSearchParams();
  const { tab, tag } = coursesQuery(params['tab'], params['tag']);
  const page = useTrainingPage({ path: coursesReadPath({ tab, tag }), parse: parseCourses });
  const { ctx, nav, section: list } = page;
  const items = useMemo(() => coursesItems(ctx, { tab, list }), [ctx, tab, list]);
  // The key is taken off first, because React does not pass it on as a prop and warns when it is
  // spread. The tag is a dependency so that a chip keeps the current tag in the new address.
  const draw = useCallback(
    ({ key, ...item }: CoursesItem) => {
      if (item.type === 'tabs')
        return <FlatChipRow chips={item.tabs} onSelect={(next) => nav.replace(coursesPath({ tab: next, tag }))} />;
      // A cover is handed over separately, since the check has narrowed it to a value that is
      // there.
      const { vm } = item;
      if (vm.cover) return <CoverCourseCell vm={vm} cover={vm.cover} onOpen={nav.open} />;
      return <CourseCell {...item} onOpen={nav.open} />;
    },
    [nav, tag],
  );
  return <TrainingListPage page={page} title={coursesTitle(ctx, tag)} items={items} draw={draw} />;
}
