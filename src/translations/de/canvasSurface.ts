/*
 * German text for the area that displays a canvas document: loading messages per kind of content,
 * names for the renderers, and error messages. Loading texts and renderer names are nested maps
 * keyed by id, while the remaining entries sit at the top level.
 */
import type { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import type { Translation } from '@/i18n/copy';

export default {
  loading: {
    reactPreview: 'Vorschau wird geladen…',
    jsRuntime: 'JavaScript wird gestartet…',
    pythonRuntime: 'Python wird gestartet…',
    diagram: 'Diagramm wird gezeichnet…',
  },
  rendererNames: { html: 'HTML-Seite', svg: 'SVG-Bild', code: 'Code-Editor' },
  // Puts the name in front of a fixed message about size: "SVG-Bild" gives "SVG-Bild: Dieses
  // Dokument ist zu groß". The colon spares the sentence an article that would depend on the
  // noun's gender.
  renderError: (name) => `${name}: Dieses Dokument ist zu groß`,
  preview: 'Vorschau',
  openLatest: 'Startseite öffnen',
  tryAgain: 'Erneut versuchen',
  unexpectedError: 'Ein unerwarteter Fehler ist aufgetreten.',
  restoreFailed: 'Diese Version konnte nicht wiederhergestellt werden',
  historyLoadFailed: 'Der Versionsverlauf konnte nicht geladen werden',
} satisfies Translation<typeof getCanvasSurfaceCopy>;
