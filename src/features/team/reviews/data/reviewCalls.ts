import { useCallback } from 'react';

import { realReadPorts } from '@/core/feature/readPorts';
import { useScreenRead } from '@/core/feature/useScreenRead';
import { pathOf } from '@/core/net/paths';

import { parseReviewForm, parseReviewList } from './parseReviews';

export const FORMS_API = '/review360/forms';

export const fetchReviewList = async () => parseReviewList(await realReadPorts.request('GET', '/review360'));
export const fetchReviewForm = async (id: string) =>
  parseReviewForm(await realReadPorts.request('GET', pathOf(FORMS_API, id)));

export const useReviewList = () => useScreenRead(fetchReviewList, { onFocus: true });
export const useReviewForm = (id: string) => useScreenRead(useCallback(() => fetchReviewForm(id), [id]));
