/*
 * Checks which hints the empty composer shows for a mode or model, and which of several matches
 * counts: agent mode comes before automatic selection.
 */
import { getChatInputCopy } from '@/chat/composer/chatInput.copy';
import { getComposerHintLines, type HintSituation } from './composerHints';

const copy = getChatInputCopy('en');

test.each<[Partial<HintSituation>, string[]]>([
  [{ isAgentMode: true, isAutoSelected: true }, copy.agent],
  [{ isAutoSelected: true, hasUpcomingMeetings: false }, copy.auto],
  [{ isAutoSelected: true, hasUpcomingMeetings: true }, [...copy.auto, copy.autoMeeting]],
  [{ model: { audio_generation_provider: 'google', supports_audio_output: true } }, copy.googleAudio('Kore')],
  [{ selectedAIMode: 'music' }, copy.music],
  [{ selectedAIMode: 'fast' }, copy.regular],
  [{ model: { supports_web_search: true, supports_image_generation: true } }, copy.modes.images],
  [{ model: {} }, copy.regular],
])('the hints for %j', (situation, lines) => {
  // Leaves out the model and the voice, so the case for Google's audio also checks the default
  // voice, "Kore".
  const plain = { isAgentMode: false, isAutoSelected: false, selectedAIMode: null };
  expect(getComposerHintLines(copy, { ...plain, ...situation })).toEqual(lines);
});
