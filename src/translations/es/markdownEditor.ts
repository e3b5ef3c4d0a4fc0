/*
 * Provides the Spanish editor placeholder, the editor's name and a label for each formatting
 * command in the nested "keys" group.
 */
import type { getMarkdownEditorCopy } from '@/canvas/copy/markdownEditor.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Names under "keys" identify commands and are not display text, so only the values are
 * translated. The labels name the result: insertTable reads "Tabla", not an instruction to insert
 * one.
 */
export default {
  startWriting: 'Empieza a escribir...',
  editor: 'Editor de documentos',
  keys: {
    undo: 'Deshacer',
    redo: 'Rehacer',
    heading1: 'Título 1',
    heading2: 'Título 2',
    heading3: 'Título 3',
    bold: 'Negrita',
    italic: 'Cursiva',
    strike: 'Tachado',
    code: 'Código en línea',
    bulletList: 'Lista con viñetas',
    orderedList: 'Lista numerada',
    taskList: 'Lista de tareas',
    blockquote: 'Cita',
    codeBlock: 'Bloque de código',
    link: 'Enlace',
    image: 'Imagen',
    insertTable: 'Tabla',
    insertMath: 'Fórmula',
  },
} satisfies Translation<typeof getMarkdownEditorCopy>;
