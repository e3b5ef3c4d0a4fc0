import type { ReadDiagramLibrary } from './diagramLibrary.types';

/** Its address, so that the browser keeps it ready for the next page. */
export const readDiagramLibrary: ReadDiagramLibrary = async () => ({
  url: new URL('/generated/mermaid.js', window.location.href).href,
});
