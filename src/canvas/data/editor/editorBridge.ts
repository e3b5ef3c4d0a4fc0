import { insertPictureUrls } from '@/canvas/data/workspace/newPictures';
import { findPastedPicture, storePicture } from '@/canvas/data/workspace/storePicture';
import { lazyModule } from '@/services/lazyModule';
import { asFlag, asNumber, asRecord, parseJson } from '@/services/parse';
import type {
  EditorCommand,
  EditorQuestion,
  EditorSelectionState,
  EditorSettings,
  MessageToEditor,
} from './editorMessages';

const READY_TIMEOUT_MS = 15_000;

const mathEngine = lazyModule(() => import('@/markdown/data/math/mathEngine'));

export type EditorListeners = {
  onChange: (value: string) => void;
  onSelectionState?: (active: EditorSelectionState) => void;
  onLinkPress?: (url: string) => void;
  onRequestImage?: () => void;
  /** Called when the page's security policy has blocked a picture. */
  onBlocked?: (url: string) => void;
  /** Finds the URL under which the page can show a picture. */
  findPicture?: (link: string) => Promise<string>;
  /** Called when the page begins or stops reading pasted pictures. Closing it meanwhile would lose them. */
  onReadingPictures?: (isReading: boolean) => void;
  onReady?: () => void;
  onFatalError?: () => void;
};

export type EditorBridge = ReturnType<typeof createEditorBridge>;

/** Connects the app with the web page that edits a document. Queues commands until the page is ready. */
export function createEditorBridge(initialSettings: EditorSettings) {
  let postToPage: ((json: string) => void) | null = null;
  let settings = initialSettings;
  /** The document as the page has it. Null until the page is ready. */
  let pageText: string | null = null;
  let lastCursor = 0;
  const queue: MessageToEditor[] = [];

  function send(message: MessageToEditor) {
    if (pageText === null) queue.push(message);
    else postToPage?.(JSON.stringify(message));
  }

  function sendChanges(before: Partial<EditorSettings>) {
    const { value, editable, theme, locale, direction } = settings;
    // Only sends a text that the app has changed: while the user types, the page's own text is newer. Inserting the
    // URLs of uploaded pictures doesn't count as a change.
    if (value !== before.value && value !== insertPictureUrls(pageText ?? '')) {
      pageText = value;
      send({ type: 'setValue', value });
    }
    if (editable !== before.editable) send({ type: 'setEditable', editable });
    if (theme !== before.theme) send({ type: 'setTheme', theme });
    if (locale !== before.locale || direction !== before.direction)
      send({ type: 'setLocale', locale, direction });
  }

  /** Sends what the page can't get itself: a drawn formula, or the URL of a picture. */
  async function answerPage(about: EditorQuestion, source: string, { findPicture }: EditorListeners) {
    const answers = {
      formula: async () => (await mathEngine.load()).drawMath(source, true)?.svg,
      picture: async () => (await findPastedPicture(source)) ?? findPicture?.(source) ?? source,
    };
    const found = await answers[about]().catch(() => null);
    send({ type: 'answer', about, source, answer: found ?? null });
  }

  /** Uploads a picture and tells the page its URL. Only a pasted one needs its bytes here. */
  const store = (name: string, bytes?: string) =>
    storePicture(name, bytes).then((address) => {
      if (address) send({ type: 'placePicture', name, address });
    });

  return {
    connect(toPage: typeof postToPage) {
      postToPage = toPage;
    },

    update(next: EditorSettings) {
      const before = settings;
      settings = next;
      if (pageText !== null) sendChanges(before);
    },

    /** Calls `onTimeout` if the page isn't ready in time. Returns a function that cancels this. */
    awaitReady(onTimeout: () => void) {
      const timer = setTimeout(() => {
        if (pageText !== null) return;
        console.error('[canvas] editor bridge never signalled ready within', READY_TIMEOUT_MS, 'ms');
        onTimeout();
      }, READY_TIMEOUT_MS);
      return () => clearTimeout(timer);
    },

    receive(json: string, listeners: EditorListeners) {
      const { type, value, active, cursor, url, about, source, name, bytes, isReading, message } = asRecord(
        parseJson(json),
      );
      if (type === 'ready') {
        // If the page has loaded again, what was typed into it before is newer than the app's text.
        const newest = pageText ?? settings.value;
        pageText = newest;
        listeners.onReadingPictures?.(false);
        send({
          type: 'init',
          ...settings,
          value: newest,
          cursor: lastCursor,
          placeholder: settings.placeholder || undefined,
        });
        listeners.onReady?.();
        for (const waiting of queue.splice(0)) send(waiting);
        // Repeats the other settings as messages of their own. The text counts as unchanged, so it isn't sent again.
        sendChanges({ value: settings.value });
      }
      if (type === 'change' && typeof value === 'string') {
        pageText = value;
        listeners.onChange(value);
      }
      if (type === 'cursor') lastCursor = asNumber(cursor) ?? 0;
      if (type === 'selectionState') listeners.onSelectionState?.(asRecord(active));
      if (type === 'linkPress' && typeof url === 'string') listeners.onLinkPress?.(url);
      if (type === 'blocked' && typeof url === 'string') listeners.onBlocked?.(url);
      if (type === 'requestImage') listeners.onRequestImage?.();
      if (type === 'ask' && (about === 'formula' || about === 'picture') && typeof source === 'string')
        answerPage(about, source, listeners);
      if (type === 'newPicture' && typeof name === 'string' && typeof bytes === 'string') store(name, bytes);
      if (type === 'reading') listeners.onReadingPictures?.(asFlag(isReading));
      if (type === 'log') console.error('[canvas] editor reported', message);
      if (type === 'error') {
        console.error('[canvas] editor bridge error', message);
        listeners.onFatalError?.();
      }
    },

    executeCommand: (name: EditorCommand, args?: { href: string }) => send({ type: 'command', name, args }),
    insertImage(name: string) {
      send({ type: 'insertImage', url: name });
      store(name);
    },
    focus: () => send({ type: 'focus' }),
  };
}
