import { Asset } from 'expo-asset';
import { File } from 'expo-file-system';
import type { ReadBundledScript } from './bundledScripts.types';

/** Returns the script's code, because a page without an origin can't read the app's files. */
async function read(module: number) {
  const { localUri, uri } = await Asset.fromModule(module).downloadAsync();
  return { code: await new File(localUri ?? uri).text() };
}

export const readDiagramLibrary: ReadBundledScript = () =>
  read(require('../../../../assets/generated/mermaid.txt'));

export const readEditorScript: ReadBundledScript = () =>
  read(require('../../../../assets/generated/editor.txt'));
