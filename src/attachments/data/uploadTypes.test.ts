import { DOCUMENT_TYPES } from '@/media/data/documentTypes';
import { isUploadType } from './uploadTypes';

test('every type that a picker offers can be uploaded', () => {
  // Android's own type for CSV. The app recognises such a file by its extension.
  expect(DOCUMENT_TYPES.filter((type) => !isUploadType(type))).toEqual(['text/comma-separated-values']);
});
