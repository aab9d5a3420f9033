let visited = false;

/**
 * The area was entered or left since the app started: by itself, the app leads a founder there only once, and whoever
 * went back to the regular app stays in it.
 */
export const wasFoundersVisited = (): boolean => visited;
export function noteFoundersVisited(): void {
  visited = true;
}
