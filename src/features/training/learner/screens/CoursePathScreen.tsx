/*
 * Shows a course as a list of its units, lessons and certificate. The page hook reads the course;
 * pathItems joins it with the assignment, the play data and the finished lessons into one flat
 * list, and Cell draws each item by its type. Presses come back through onOpen to nav.open.
 */
import { Redirect } from 'expo-router';
import { useCallback, useMemo } from 'react';

import { dataOf } from '@/core/feature/dataOf';

import { coursePathRead, parseCourse } from '../../data/courses';
import { parseHome } from '../../data/home';
import { HOME_READ } from '../../data/homeRead';
import { trainingSource } from '../../data/source';
import { useFinishedLessons } from '../../data/useFinishedLessons';
import { TrainingListPage } from '../../kit/TrainingPage';
import { useTrainingPage } from '../../kit/useTrainingPage';
import { text } from '../../kit/words';
import { TRAINING_PATH } from '../../links';
import { assignmentOf, type PathItem, pathItems } from '../model/pathVM';
import { AboutCourse, PathHead } from '../parts/PathHead';
import { CertNode, LessonNode } from '../parts/PathNodes';
import type { Open } from '../parts/pieces';
import { UnitBanner, UnitTitle } from '../parts/UnitBanner';

export function CoursePathScreen({ id }: { id: string }) {
  const page = useTrainingPage({ path: id ? coursePathRead(id) : null, parse: parseCourse });
  const { ctx, nav, served, section: course } = page;
  // Tied to the time the course answer was received, so the hook can set finished lessons against
  // the age of that answer.
  const finished = useFinishedLessons(page.read.receivedAt);
  const { play } = served;
  // The home answer is only peeked at and is no dependency: a new home answer alone does not
  // rebuild the list. With none held, dataOf gets undefined.
  const items = useMemo(() => {
    // who gave the course stands in the home's last answer; it is looked up again with every answer of the course
    const home = dataOf(parseHome, trainingSource.peek(HOME_READ)?.body);
    return pathItems(ctx, { course, assignment: assignmentOf(ctx, home, id), play, finished });
  }, [ctx, course, id, play, finished]);
  // Keeps its identity as long as nav does, so a render of the screen alone hands the list the
  // same function.
  const draw = useCallback((item: PathItem) => <Cell item={item} onOpen={nav.open} />, [nav]);
  // The general title stands in while the course is not ready, and also when its own title comes
  // out empty.
  const title = (course.state === 'ready' && text(ctx, course.body.title)) || ctx.t('training.title');
  if (!id) return <Redirect href={TRAINING_PATH} />;
  return <TrainingListPage page={page} title={title} missing={TRAINING_PATH} items={items} draw={draw} />;
}

/**
 * Only lessons and the certificate get onOpen; the other types are not pressed. A new type of
 * PathItem needs a case here, or nothing is drawn for it.
 */
function Cell({ item, onOpen }: { item: PathItem; onOpen: Open }) {
  switch (item.type) {
    case 'head':
      return <PathHead vm={item.vm} />;
    case 'heading':
      return <UnitTitle title={item.title} />;
    case 'lesson':
      return <LessonNode vm={item.vm} onOpen={onOpen} />;
    case 'about':
      return <AboutCourse vm={item.vm} />;
    case 'unit':
      return <UnitBanner vm={item.vm} />;
    case 'cert':
      return <CertNode vm={item.vm} onOpen={onOpen} />;
  }
}
