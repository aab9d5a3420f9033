/**
 * Works through `items` in their order, `workers` at a time, and adds up the results. The first failure lets nothing
 * new begin; it is thrown when everything that was under way has ended.
 */
export async function runPool<Item>(
  items: readonly Item[],
  workers: number,
  task: (item: Item) => Promise<number>,
): Promise<number> {
  const failures: unknown[] = [];
  let next = 0;
  let sum = 0;

  async function work(): Promise<void> {
    while (next < items.length && failures.length === 0) {
      try {
        const result = await task(items[next++] as Item);
        sum += result;
      } catch (error) {
        failures.push(error);
      }
    }
  }

  await Promise.all(Array.from({ length: workers }, work));
  if (failures.length > 0) throw failures[0];
  return sum;
}
