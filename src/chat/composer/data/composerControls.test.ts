import { type ComposerActivity, type ComposerContent, composerControls } from './composerControls';

const CALM = {
  isStreaming: false,
  canSendWhileStreaming: false,
  takesFilesWhileStreaming: false,
  isPreparing: false,
  isUploading: false,
  disabled: false,
  hasText: false,
  hasAttachments: false,
  hasPendingContent: false,
  isEnhancing: false,
  isDictating: false,
};
const followUp = { hasText: true, isStreaming: true, canSendWhileStreaming: true };

test.each<[Partial<ComposerActivity & ComposerContent>, string]>([
  [{}, 'leadsWithLive'],
  [{ hasAttachments: true }, 'showsSend'],
  [{ hasPendingContent: true }, 'showsSend'],
  [{ hasText: true, isStreaming: true }, 'showsStop'],
  [followUp, 'showsSend showsStop'],
  [{ ...followUp, hasAttachments: true }, 'showsStop'],
  [{ ...followUp, hasAttachments: true, takesFilesWhileStreaming: true }, 'showsSend showsStop'],
  [{ isEnhancing: true }, 'showsEnhance leadsWithLive locksField'],
  [{ hasText: true, disabled: true }, 'showsEnhance showsSend locksTools locksEnhance'],
  [
    { hasAttachments: true, isPreparing: true },
    'showsSpinner showsStop leadsWithLive locksTools locksEnhance',
  ],
  [
    { isDictating: true, isPreparing: true },
    'showsSpinner showsStop leadsWithLive locksTools locksEnhance locksField',
  ],
])('%j: %s', (changes, expected) => {
  const state = { ...CALM, ...changes };
  const holding = Object.entries(composerControls(state, state)).filter(([, holds]) => holds);
  expect(holding.map(([name]) => name).join(' ')).toBe(expected);
});
