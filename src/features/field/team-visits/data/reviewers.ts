/*
 * Reads the body of the reviewers' answer and leaves out entries that have no id.
 */
import { listOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';

export const REVIEWERS_READ = '/field/reviewers';

function parseReviewer(value: unknown) {
  const { employee_id, name, teams } = recordOf(value);
  const id = textOf(employee_id);
  return id ? { id, name: wordsOf(name), teams: listOf(teams, wordsOf) } : null;
}

/**
 * Null says the body held no list; an empty array says there are no reviewers.
 */
export function parseReviewers(body: unknown) {
  const { reviewers } = recordOf(body);
  return Array.isArray(reviewers) ? listOf(reviewers, parseReviewer) : null;
}
