/*
 * Checks the fixed order of the set-up steps and the record that lets an employee go on after a
 * restart. The tests share one in-memory store that is emptied after each of them, and a store
 * that throws takes its place where a failure must not reach the caller.
 */
import { afterEach, expect, test } from 'vitest';

import { memoryKv } from '@/core/storage/memoryKv';

import { clearProgress, readProgress, resumeStep, saveProgress, SETUP_KEY } from './setupProgress';
import { isSetupStep, nextStep, previousStep, SETUP_STEPS, stepNumber, stepRoute } from './setupSteps';

const store = memoryKv();
afterEach(store.clearAll);

test('the steps follow each other, and an unknown name is none of them', () => {
  expect(SETUP_STEPS.map((step) => [previousStep(step), stepNumber(step), stepRoute(step), nextStep(step)])).toEqual([
    [null, 1, '/setup/language', 'notifications'],
    ['language', 2, '/setup/notifications', 'biometrics'],
    ['notifications', 3, '/setup/biometrics', 'library'],
    ['biometrics', 4, '/setup/library', 'tour'],
    ['library', 5, '/setup/tour', null],
  ]);
  // The name is not found, so its index of -1 gives number 0, and the step before it is looked up
  // at index -2, which does not exist.
  expect([stepNumber('welcome'), previousStep('welcome'), isSetupStep('welcome')]).toEqual([0, null, false]);
});

test('set-up goes on where it stopped, with the answers so far', () => {
  saveProgress(store, '7', 'biometrics', { biometrics: 'on' });
  // Saved without answers, so the earlier ones must be carried over from the stored record.
  saveProgress(store, '7', 'library');
  expect(readProgress(store, '7')).toEqual({
    v: 1,
    employeeId: '7',
    step: 'library',
    choices: { biometrics: 'on' },
  });
  // The record belongs to employee 7, so employee 8 begins anew.
  expect([resumeStep(store, '8'), resumeStep(store, null), resumeStep(null, '7')]).toEqual(Array(3).fill('language'));
  clearProgress(store);
  expect(resumeStep(store, '7')).toBe('language');
});

test.each([
  ['another version', { v: 2, employeeId: '7', step: 'tour' }],
  ['an unknown step', { v: 1, employeeId: '7', step: 'intro' }],
  ['no record', 'tour'],
])('%s starts from the beginning', (_, record) => {
  store.set(SETUP_KEY, JSON.stringify(record));
  expect(readProgress(store, '7')).toBeNull();
});

test('a store that fails costs the progress, not the set-up', () => {
  const fail = () => {
    throw new Error('disk_full');
  };
  const broken = { getString: fail, set: fail, remove: fail };
  clearProgress(broken);
  expect([saveProgress(broken, '7', 'tour'), saveProgress(null, '7', 'tour'), resumeStep(broken, '7')]).toEqual([
    false,
    false,
    'language',
  ]);
});
