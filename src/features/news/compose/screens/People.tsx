/*
 * Feeds the people picker of the composer. For a new post it offers everybody the source returns;
 * for a published one it asks for the readers as well and offers what addablePeople leaves. The
 * choice itself is not kept here: each toggle goes up through onChange into the `people` or
 * `addPeople` list of the draft.
 */
import { useCallback, useState } from 'react';

import { toggled } from '@/core/feature/toggled';
import { useScreenRead } from '@/core/feature/useScreenRead';
import { PeoplePicker } from '@/ui/form/PeoplePicker';

import type { AudienceOptions } from '../../data/authorReads';
import { defaultScope } from '../../data/newsBootstrap';
import type { News } from '../../data/useNews';
import { type NewsDraft } from '../model/draft';
import type { Opening } from '../model/opening';
import { addablePeople, addPeopleVM, peopleVM } from '../model/peopleVM';

interface Props {
  news: News;
  opening: Opening;
  options: AudienceOptions | null;
  draft: NewsDraft;
  onChange: (change: Partial<NewsDraft>) => void;
}

/** Picks the people of a new post, or further ones for a published post. */
export function People({ news: { ctx, source, online }, opening: { boot, post }, options, draft, onChange }: Props) {
  const load = useCallback(async () => {
    // `online` is also a dependency, so the people are asked for once the line is back.
    if (!online) return null;
    if (!post) return source.people();
    const [people, readers] = await Promise.all([source.people(), source.readers(post.id)]);
    // Both answers or none: addablePeople cannot work out who is left without the readers.
    if (!people || !readers || readers === 'not_found') return null;
    return addablePeople(people, post, readers, boot.employee.employee_id);
  }, [source, online, post, boot]);
  const { data: pickable, phase } = useScreenRead(load);
  const [query, setQuery] = useState('');
  const list = post ? 'addPeople' : 'people';
  const picking = { chosen: draft[list], pickable, loading: phase === 'loading', query };
  return (
    <PeoplePicker
      people={post ? addPeopleVM(ctx, picking) : peopleVM(ctx, picking, defaultScope(boot), options)}
      query={query}
      onQuery={setQuery}
      onToggle={(id) => onChange({ [list]: toggled(draft[list], id) })}
    />
  );
}
