import { useCallback } from 'react';

import { type Failure, failureOf } from '@/core/feature/failureOf';
import { realReadPorts } from '@/core/feature/readPorts';
import { useScreenRead } from '@/core/feature/useScreenRead';
import { pathOf } from '@/core/net/paths';

import { parseReviewForm, parseReviewList } from './parseReviews';

export type ReviewFailure = 'offline' | 'not_found' | 'conflict' | 'failed';

export function reviewFailure({ kind, code }: Failure): ReviewFailure {
  if (kind === 'offline' || code === 'timeout') return 'offline';
  return kind === 'not_found' || kind === 'conflict' ? kind : 'failed';
}

const FORMS_API = '/review360/forms';

const fetchReviewList = async () => parseReviewList(await realReadPorts.request('GET', '/review360'));
const fetchReviewForm = async (id: string) =>
  parseReviewForm(await realReadPorts.request('GET', pathOf(FORMS_API, id)));

export const useReviewList = () => useScreenRead(fetchReviewList, { onFocus: true });
export const useReviewForm = (id: string) => useScreenRead(useCallback(() => fetchReviewForm(id), [id]));

/** Never throws, and is not tried again by itself. */
const post = (path: string, body: object): Promise<'sent' | ReviewFailure> =>
  realReadPorts.request('POST', path, body).then(
    () => 'sent',
    (error: unknown) => reviewFailure(failureOf(error)),
  );

export const submitReviewForm = (id: string, submission: object) => post(pathOf(FORMS_API, id, 'submit'), submission);
export const submitIdea = (text: string) => post('/review360/idea', { body: text });
