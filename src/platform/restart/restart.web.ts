export async function restartRuntime(_reason: string): Promise<boolean> {
  window.location.reload();
  return true;
}
