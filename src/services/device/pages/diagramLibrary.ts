import { Asset } from 'expo-asset';
import { File } from 'expo-file-system';
import type { ReadDiagramLibrary } from './diagramLibrary.types';

/** Its code, because a page that belongs to no site can't read the app's files. */
export const readDiagramLibrary: ReadDiagramLibrary = async () => {
  const asset = Asset.fromModule(require('../../../assets/generated/mermaid.txt'));
  const { localUri, uri } = await asset.downloadAsync();
  return { code: await new File(localUri ?? uri).text() };
};
