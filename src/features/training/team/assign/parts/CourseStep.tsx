/*
 * Shows the step where a course is searched and chosen: a search box, then the matching courses as
 * radio rows, or a placeholder until they are read. It holds no state of its own; typing and
 * choosing go out through onChange as partial drafts and come back in as the next draft.
 */
import type { ViewContext } from '@/core/format/viewContext';
import { RadioGroup } from '@/ui/form/RadioGroup';
import { SearchBox } from '@/ui/form/SearchBox';

import type { CourseRow } from '../../../data/courses';
import type { Section } from '../../../kit/section';
import type { Draft } from '../model/draft';
import { courseChoices } from '../model/steps';
import { ChoiceCard, CourseChoice, Lead } from './choices';
import { Pending } from './Pending';

interface Props {
  ctx: ViewContext;
  draft: Draft;
  courses: Section<{ readonly items: readonly CourseRow[] }>;
  onRetry: () => void;
  onChange: (change: Partial<Draft>) => void;
}

export function CourseStep({ ctx, draft, courses, onRetry, onChange }: Props) {
  const { t } = ctx;
  // Empty also while loading or after an error, which is why the "no course found" line below asks
  // for the ready state too.
  const rows = courses.state === 'ready' ? courseChoices(ctx, courses.body.items, draft) : [];
  return (
    <>
      <SearchBox
        value={draft.query}
        onChange={(query) => onChange({ query: query.slice(0, SEARCH_MAX) })}
        placeholder={t('training.search_courses')}
      />
      <Pending section={courses} onRetry={onRetry} />
      {rows.length > 0 && (
        <RadioGroup accessibilityLabel={t('training.courses')}>
          <ChoiceCard>
            {rows.map(({ key, ...row }, at) => (
              // the draft may stand on a later step, which the address named with a course that is gone
              <CourseChoice key={key} {...row} first={at === 0} onPress={() => onChange({ courseId: key, step: 0 })} />
            ))}
          </ChoiceCard>
        </RadioGroup>
      )}
      {courses.state === 'ready' && rows.length === 0 && <Lead text={t('training.no_course_found')} />}
      <Lead text={t('training.who_builds_note')} />
    </>
  );
}

/**
 * Longer input is cut, not refused: of 100 pasted characters the first 80 stay.
 */
const SEARCH_MAX = 80;
