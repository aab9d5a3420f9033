/*
 * Renders the block twice with the same brand days and checks that the add button shows for a
 * manager with an id and goes away for an unknown one. The unknown manager comes from the real
 * parser, fed a body without country_manager, so the test also pins that the parser gives null
 * there.
 */
import { render, screen } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { beforeAll, expect, test } from 'vitest';

import { viewContext } from '@/core/format/viewContext';
import { lendTexts } from '@/core/lang/testing/lendTexts';

import { parseTeamRules } from '../data/parseTeamRules';
import { BrandDaysBlock } from './BrandDaysBlock';

beforeAll(() => lendTexts());

test('a standin adds no brand day for a manager whom nobody names', () => {
  const brands = [{ id: 'c', name: 'Cardeva' }];
  const rules = parseTeamRules({ can_edit: false, standin_for: [{ brand_days_off: { brands } }] });
  // The default is evaluated just when the list is empty, and then it throws, so a body that no
  // longer parses fails here and not in a later query.
  const [{ brand_days_off: bdo, country_manager: unknown } = expect.unreachable()] = rules?.standinFor ?? [];
  const shared = { screen: { ctx: viewContext(0, 'en'), online: true }, read: {}, bdo } as unknown as ComponentProps<
    typeof BrandDaysBlock
  >;
  const { rerender } = render(<BrandDaysBlock {...shared} actingFor={{ id: 'layla' }} />);
  screen.getByRole('button', { name: 'Add a brand day' });
  rerender(<BrandDaysBlock {...shared} actingFor={unknown} />);
  expect(screen.queryByRole('button', { name: 'Add a brand day' })).toBeNull();
});
