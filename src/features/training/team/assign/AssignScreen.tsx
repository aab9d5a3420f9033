/*
 * Leads through three steps to give a course to people: choose the course, choose the people, set
 * the due day. `useAssignment` holds the draft and does the sending; the screen reads the courses
 * and, once one is chosen, the team as it stands for that course. From both it derives a corrected
 * draft, which the steps and the bar at the bottom use instead of the stored one. If the page
 * cannot be shown, `instead` gives what appears in its place.
 */
import { useLocalSearchParams } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { textOf } from '@/core/feature/parse';
import { useHeld } from '@/core/feature/useHeld';
import { usePathRead } from '@/core/feature/usePathRead';
import { StepBars } from '@/ui/list/StepBars';
import { StickyBar } from '@/ui/page/StickyBar';
import { TaskFrame } from '@/ui/page/TaskFrame';
import { SavedOfflineSheet } from '@/ui/sheet/SavedOfflineSheet';
import { ErrorBanner } from '@/ui/status/ErrorBanner';

import { coursesReadPath, parseCourses } from '../../data/courses';
import { trainingSource } from '../../data/source';
import { parseTeam, teamReadPath } from '../../data/team';
import { sectionOf } from '../../kit/section';
import { instead } from '../../kit/TrainingPage';
import { useTrainingPage } from '../../kit/useTrainingPage';
import { text } from '../../kit/words';
import { TEAM_PATH } from '../../links';
import type { Draft } from './model/draft';
import { stickyVM } from './model/steps';
import { CourseStep } from './parts/CourseStep';
import { DueStep } from './parts/DueStep';
import { PeopleStep } from './parts/PeopleStep';
import { useAssignment } from './useAssignment';

/**
 * For display alone; the steps themselves count from 0 to 2.
 */
const STEPS = 3;
const COURSES = coursesReadPath({ tab: 'explore' });

/** Gives people of the own team a course: which, to whom, until when. What was chosen outlasts the lock. */
export function AssignScreen() {
  const params = useLocalSearchParams();
  const flow = useAssignment(textOf(params['course_id']));
  const { change, busy } = flow;
  const page = useHeld(useTrainingPage({ path: COURSES, parse: parseCourses, needs: 'assign', home: TEAM_PATH }));
  const { ctx, nav, served, section: courses } = page;
  const { t } = ctx;
  // Null means that the list is not there yet, undefined that it is there without this course. The
  // next lines depend on the difference.
  const course =
    courses.state === 'ready' ? courses.body.items.find((row) => row.course_id === flow.draft.courseId) : null;
  // an address may name a course that is gone
  const draft: Draft = course === undefined ? { ...flow.draft, step: 0, courseId: null } : flow.draft;
  const { step, courseId } = draft;
  // without the last course's people in the meantime: who is done differs
  const teamPath = page.isAllowed && courseId ? teamReadPath({ courseId }) : null;
  const read = useHeld(usePathRead(trainingSource, teamPath, null, { parse: parseTeam }));
  const team = sectionOf(read);
  const board = team.state === 'ready' ? team.body : null;
  // The title may also come from the team's answer, which helps when the list of courses is not
  // ready.
  const title = course?.title ?? board?.courses.find((row) => row.course_id === courseId)?.title ?? null;

  // Writes the corrected `courseId` along with the step, so a course that is gone does not linger
  // in the stored draft. The cast holds because callers go up only below 2 and down only above 0.
  const goTo = (next: number) => change({ step: next as Draft['step'], courseId });
  // On the last step the screen closes only if `assign` reports success. Otherwise it stays, so
  // that the failure banner or the sheet for a queued sending can be seen.
  const next = async () => {
    if (step < 2) goTo(step + 1);
    else if (await flow.assign(ctx, board)) nav.back();
  };

  // What the three steps share. `onChange` merges into the stored draft, while `draft` is the
  // corrected one.
  const common = { ctx, draft, onChange: change };
  // Stepping back does nothing while a sending is under way, and on the first step there is no
  // step to go back to. The person's withdrawal is offered only where the server has granted
  // `unassign`.
  return (
    instead(page) || (
      <TaskFrame
        title={t('training.assign_course')}
        onBack={nav.back}
        onStepBack={step > 0 ? () => busy || goTo(step - 1) : null}
        backLabel={t('common.back')}
        page={step}
        top={
          <View
            accessible
            accessibilityRole="image"
            accessibilityLabel={t('design.step_of', { step: step + 1, total: STEPS })}
            style={styles.steps}
          >
            <StepBars step={step + 1} total={STEPS} />
          </View>
        }
        bar={<StickyBar {...stickyVM(ctx, draft, board)} busy={busy} bottom={0} onPress={() => void next()} />}
      >
        <View style={styles.column}>
          {flow.failure && <ErrorBanner text={t(flow.failure)} />}
          {step === 0 && <CourseStep {...common} courses={courses} onRetry={page.read.refresh} />}
          {step === 1 && (
            <PeopleStep
              {...common}
              courseTitle={text(ctx, title)}
              team={team}
              removed={flow.removed}
              onRetry={read.refresh}
              onUnassign={served.unassign ? (person) => void flow.unassign(ctx, person, title) : undefined}
            />
          )}
          {step === 2 && <DueStep {...common} course={title} team={board} />}
        </View>
        <SavedOfflineSheet
          visible={flow.isQueued}
          title={t('common.waiting_to_send')}
          body={t('training.assign_queued_body')}
          done={t('news.done')}
          onDone={nav.back}
        />
      </TaskFrame>
    )
  );
}

const styles = StyleSheet.create({ steps: { paddingBottom: 8 }, column: { gap: 16 } });
