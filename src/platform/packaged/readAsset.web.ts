async function answerOf(uri: string): Promise<Response> {
  const answer = await fetch(uri);
  if (!answer.ok) throw new Error(`No such file: ${answer.status}`);
  return answer;
}

export const readText = async (uri: string): Promise<string> => (await answerOf(uri)).text();

export async function readBase64(uri: string): Promise<string> {
  const file = await (await answerOf(uri)).blob();
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.addEventListener('load', () => resolve((reader.result as string).replace(/^[^,]*,/, '')));
    reader.addEventListener('error', () => reject(new Error('The file cannot be read')));
    reader.readAsDataURL(file);
  });
}
