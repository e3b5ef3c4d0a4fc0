/* The JSON messages between the app and the rich editor's page. */

export type EditorTheme = Record<
  'background' | 'foreground' | 'primary' | 'primaryForeground' | 'muted' | 'mutedForeground' | 'border',
  string
> & { mode: 'light' | 'dark' };

export const EDITOR_FORMATS = [
  'bold',
  'italic',
  'strike',
  'code',
  'bulletList',
  'orderedList',
  'taskList',
  'blockquote',
  'link',
] as const;

/** What applies to the text at the cursor. */
export type EditorSelectionState = Partial<
  Record<(typeof EDITOR_FORMATS)[number] | 'canUndo' | 'canRedo' | 'inTable', boolean>
> & { heading?: number };

export type EditorCommand =
  | (typeof EDITOR_FORMATS)[number]
  | `heading${1 | 2 | 3}`
  | 'undo'
  | 'redo'
  | 'codeBlock'
  | 'insertTable'
  | 'insertMath'
  | 'unlink';

export type EditorSettings = {
  value: string;
  editable: boolean;
  theme: EditorTheme;
  locale: string;
  direction: 'ltr' | 'rtl';
  copy: { renderingDiagram: string; diagramError: string; editor: string; imageNotUploaded: string };
  placeholder?: string;
};

/**
 * What the page asks the app for: the drawing of a formula (`source`), or a URL for a picture (`source` is its link or
 * name).
 */
export type EditorQuestion = 'formula' | 'picture';

export type MessageToEditor =
  // `cursor` is 0, unless the page has loaded again: then it is where the cursor was.
  | ({ type: 'init'; cursor: number } & EditorSettings)
  | { type: 'setValue'; value: string }
  | { type: 'setEditable'; editable: boolean }
  | { type: 'setTheme'; theme: EditorTheme }
  | ({ type: 'setLocale' } & Pick<EditorSettings, 'locale' | 'direction'>)
  | { type: 'command'; name: EditorCommand; args?: { href: string } }
  | { type: 'insertImage'; url: string; alt?: string }
  | { type: 'focus' }
  | { type: 'answer'; about: EditorQuestion; source: string; answer: string | null }
  // A pasted picture has been uploaded: `address` replaces its name in the text.
  | { type: 'placePicture'; name: string; address: string };

export type MessageFromEditor =
  | { type: 'ready' | 'requestImage' }
  | { type: 'change'; value: string }
  | { type: 'selectionState'; active: EditorSelectionState }
  | { type: 'cursor'; cursor: number }
  | { type: 'linkPress' | 'blocked'; url: string }
  | { type: 'ask'; about: EditorQuestion; source: string }
  /**
   * A pasted picture. The text only contains its name, and `bytes` is a `data:` URL, or empty if it couldn't be read.
   */
  | { type: 'newPicture'; name: string; bytes: string }
  // Whether pasted pictures are still being read. Meanwhile, the editor has to stay open.
  | { type: 'reading'; isReading: boolean }
  | { type: 'log' | 'error'; message: string };
