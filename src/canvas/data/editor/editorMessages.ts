/* What the app and the rich editor's page tell each other, as JSON. */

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

/** What holds at the cursor. */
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
 * What only the app can tell the page. The drawing of a formula: the app has the engine already, and it is larger than
 * the whole editor. The address of a picture, its bytes if it opens only with the user's token.
 */
export type EditorQuestion = 'formula' | 'picture';

export type MessageToEditor =
  | ({ type: 'init' } & EditorSettings)
  | { type: 'setValue'; value: string }
  | { type: 'setEditable'; editable: boolean }
  | { type: 'setTheme'; theme: EditorTheme }
  | ({ type: 'setLocale' } & Pick<EditorSettings, 'locale' | 'direction'>)
  | { type: 'command'; name: EditorCommand; args?: { href: string } }
  | { type: 'insertImage'; url: string; alt?: string }
  | { type: 'focus' }
  | { type: 'answer'; about: EditorQuestion; source: string; answer: string | null }
  | { type: 'placePicture'; name: string; address: string };

export type MessageFromEditor =
  | { type: 'ready' | 'requestImage' }
  | { type: 'change'; value: string }
  | { type: 'selectionState'; active: EditorSelectionState }
  | { type: 'linkPress'; url: string }
  | { type: 'ask'; about: EditorQuestion; source: string }
  /** The text has only its name. The bytes are a `data:` address. */
  | { type: 'newPicture'; name: string; bytes: string }
  | { type: 'reading'; isReading: boolean }
  | { type: 'log' | 'error'; message: string };
