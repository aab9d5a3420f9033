/** How far a client has come with a brand: a step from 0 to 5. */
export interface AdoptionStage {
  readonly brand_id: string;
  readonly stage: number | null;
}

export type StagePicks = Readonly<Record<string, number | null | undefined>>;

export const changedAdoptionRows = (
  rows: readonly AdoptionStage[],
  picked: StagePicks,
): { brand_id: string; stage: number }[] =>
  rows.flatMap(({ brand_id, stage }) => {
    const pick = picked[brand_id];
    return typeof pick === 'number' && pick !== stage ? [{ brand_id, stage: pick }] : [];
  });

export const pickedStages = (picked: StagePicks) =>
  changedAdoptionRows(
    Object.keys(picked).map((id) => ({ brand_id: id, stage: null })),
    picked,
  );

/** `tapped` counts from 1. A second tap on the picked step takes the pick back. */
export const nextPickedStage = (current: number | null | undefined, tapped: number): number | undefined =>
  tapped - 1 === current ? undefined : tapped - 1;
