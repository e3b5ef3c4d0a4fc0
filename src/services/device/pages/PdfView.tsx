import { File } from 'expo-file-system';
import PdfRendererView from 'react-native-pdf-renderer';
import type { PdfViewProps } from './PdfView.types';

export const showsAllPages = true;

/** The package doesn't say why it has failed. A locked file names its encryption in plain letters. */
const isLocked = async (uri: string) => (await new File(uri).text()).includes('/Encrypt');

/** Android's web view shows a blank page for a PDF. */
export const PdfView = ({ uri, onFailure }: PdfViewProps) => (
  <PdfRendererView
    source={uri}
    onError={() => void isLocked(uri).then(onFailure, () => onFailure())}
    style={{ flex: 1, backgroundColor: 'transparent' }}
  />
);
