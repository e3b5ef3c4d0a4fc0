import type { ReadBundledScript } from './bundledScripts.types';

/** Its address, so that the browser keeps it ready for the next page. */
const locate = async (name: string) => ({ url: new URL(`/generated/${name}.js`, window.location.href).href });

export const readDiagramLibrary: ReadBundledScript = () => locate('mermaid');

export const readEditorScript: ReadBundledScript = () => locate('editor');
