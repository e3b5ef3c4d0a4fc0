/*
 * Supplies Nigerian Pidgin prompts for the chat input, grouped by the kind of chat or mode. Most
 * groups are lists of alternative lines, not single strings, and one list is built by a function
 * because it names a voice.
 */
import type { getChatInputCopy } from '@/chat/composer/chatInput.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The list lengths differ, from one line for plan to four for auto, so a reader should not assume
 * a fixed count. The @ and / signs are characters the user types and must stay as they are.
 */
export default {
  regular: ['Talk wetin you need…', 'Type @ make you add context', 'Type / make you use recipe'],
  auto: [
    'Ask anything wey you want…',
    'Type @ make you add context',
    'Write document or slides…',
    'Type / make you use recipe',
  ],
  autoMeeting: 'Help me prepare for my next meeting…',
  agent: ['Give am work to do…', 'Finish work inside your apps…'],
  // Returns a fresh two-line list on each call, with the voice only in the first line.
  googleAudio: (voice) => [`Wetin make ${voice} talk?`, 'Add tone, like “talk am with love”…'],
  music: ['Talk how the song go be…', 'Talk the genre, mood and tempo…'],
  modes: {
    deep_think: ['Ask something wey hard…', 'Reason one decision well…'],
    code: ['Talk wetin you wan build…', 'Paste error make we fix am…'],
    creative: ['Begin story, poem or post…'],
    images: ['Talk how the picture go be…', 'Attach photo make we change am…'],
    video: ['Talk how the scene go be…', 'Talk how the camera go move…'],
    audio: ['Write wetin e go talk…'],
    research: ['Wetin make I find out?', 'Compare options and show sources…'],
    plan: ['Talk wetin you wan achieve…'],
  },
  status: { connecting: 'E dey connect…' },
  tools: { promptEnhance: 'Make prompt better' },
} satisfies Translation<typeof getChatInputCopy>;
