import type { ReadBundledScript } from './bundledScripts.types';

/** Returns the script's address, so that the browser can cache it for the next page. */
const locate = async (path: string) => ({ url: new URL(path, window.location.href).href });

export const readDiagramLibrary: ReadBundledScript = () =>
  locate(require('../../../../assets/generated/mermaid.JS'));

export const readEditorScript: ReadBundledScript = () =>
  locate(require('../../../../assets/generated/editor.JS'));
