import { File } from 'expo-file-system';

export const readText = (uri: string): Promise<string> => new File(uri).text();
export const readBase64 = (uri: string): Promise<string> => new File(uri).base64();
