/** Loads the page again as soon as the browser rests: a page that the app is just going to belongs in the address. */
export async function restartRuntime(_reason: string): Promise<boolean> {
  requestIdleCallback(() => window.location.reload(), { timeout: 1000 });
  return true;
}
