/*
 * Checks which controls the composer shows, highlights or locks in a given state. Each case names
 * only what differs from an idle, empty composer and lists all flags that must be true, so an
 * unexpected flag fails the test too.
 */
import { type ComposerActivity, type ComposerContent, composerControls } from './composerControls';

const IDLE = {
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
/**
 * A text typed during an answer that allows another message. The cases add files to it, which hide
 * the send button unless the running turn takes files.
 */
const followUp = { hasText: true, isStreaming: true, canSendWhileStreaming: true };

test.each<[Partial<ComposerActivity & ComposerContent>, string]>([
  [{}, 'highlightsLiveVoice'],
  [{ hasAttachments: true }, 'showsSend'],
  [{ hasPendingContent: true }, 'showsSend'],
  [{ hasText: true, isStreaming: true }, 'showsStop'],
  [followUp, 'showsSend showsStop'],
  [{ ...followUp, hasAttachments: true }, 'showsStop'],
  [{ ...followUp, hasAttachments: true, takesFilesWhileStreaming: true }, 'showsSend showsStop'],
  [{ isEnhancing: true }, 'showsEnhance highlightsLiveVoice locksField'],
  [{ hasText: true, disabled: true }, 'showsEnhance showsSend locksTools locksEnhance'],
  [
    { hasAttachments: true, isPreparing: true },
    'showsSpinner showsStop highlightsLiveVoice locksTools locksEnhance',
  ],
  [
    { isDictating: true, isPreparing: true },
    'showsSpinner showsStop highlightsLiveVoice locksTools locksEnhance locksField',
  ],
])('%j: %s', (changes, expected) => {
  const state = { ...IDLE, ...changes };
  // The names come in the order in which `composerControls` returns them, so the expected strings
  // must keep that order.
  const active = Object.entries(composerControls(state, state)).filter(([, isActive]) => isActive);
  expect(active.map(([name]) => name).join(' ')).toBe(expected);
});
