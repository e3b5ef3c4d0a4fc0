import { DOCUMENT_TYPES } from '@/media/data/documentTypes';
import { isUploadType } from './uploadTypes';

test('what a picker offers can be sent', () => {
  // The one is Android's word for CSV, and its file's name tells the rest.
  expect(DOCUMENT_TYPES.filter((type) => !isUploadType(type))).toEqual(['text/comma-separated-values']);
});
