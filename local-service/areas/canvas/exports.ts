// Simulates the export of a document as a PDF, Word or PowerPoint file, with its headings and text but no styles.

import { readFields, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { htmlPassages, markdownPassages, writePdf, writeSlides, writeWordFile } from './officeFiles';

const OPEN_XML = 'application/vnd.openxmlformats-officedocument';

/**
 * Each key ends the path of a route, so "html-pdf" is served at /api/canvas/export-html-pdf. The
 * source names the field of the request that holds the text and also decides how it is parsed.
 */
const FORMATS = {
  pdf: { source: 'markdown', write: writePdf, type: 'application/pdf' },
  docx: { source: 'markdown', write: writeWordFile, type: `${OPEN_XML}.wordprocessingml.document` },
  'html-pdf': { source: 'html', write: writePdf, type: 'application/pdf' },
  pptx: { source: 'html', write: writeSlides, type: `${OPEN_XML}.presentationml.presentation` },
};

const exportFiles: Area = (app, { senders }) => {
  for (const [format, { source, write, type }] of Object.entries(FORMATS)) {
    app.post(`/api/canvas/export-${format}`, async (request, reply) => {
      await senders.requireSession(request);
      const body = readFields(request.body);
      const text = readText(body[source]);
      // Text of nothing but spaces or line breaks is refused as well.
      if (!text.trim()) throw new ServiceError(400, 'NOTHING_TO_EXPORT', `There is no ${source} to export`);
      // Both parsers return the same kind of list, which is why writePdf can serve Markdown and
      // HTML alike.
      const passages = source === 'html' ? htmlPassages(text) : markdownPassages(text);
      return reply.type(type).send(await write(readText(body.title), passages));
    });
  }
};

export default exportFiles;
