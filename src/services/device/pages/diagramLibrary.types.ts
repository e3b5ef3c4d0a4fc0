/** The library that draws diagrams, for a page of its own. metro.config.js brings the file along. */
export type DiagramLibrary = { url: string } | { code: string };

export type ReadDiagramLibrary = () => Promise<DiagramLibrary>;
