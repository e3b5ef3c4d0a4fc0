/*
 * Defines the chat field's placeholders by kind of message, along with a few labels for its status
 * and tools. Most entries are lists, so that several hints can be shown in turn, while
 * `autoMeeting` is a single text.
 */
import { defineCopy } from '@/i18n/copy';

/**
 * Each list contains placeholders for the text field. They have to fit one line of a small phone, or the field would
 * grow.
 */
export const getChatInputCopy = defineCopy('chatInput', {
  regular: ['Describe what you need…', 'Type @ to add a context', 'Type / to use a recipe'],
  auto: ['Ask anything…', 'Type @ to add a context', 'Draft a document or a deck…', 'Type / to use a recipe'],
  autoMeeting: 'Prepare me for my next meeting…',
  agent: ['Hand over a task…', 'Get things done in your apps…'],
  // A function, since the first hint contains the name of the chosen voice: 'Alto' gives "What
  // should Alto say?".
  googleAudio: (voice: string) => [`What should ${voice} say?`, 'Add a tone, like “say warmly”…'],
  music: ['Describe a song…', 'Name a genre, mood and tempo…'],
  modes: {
    deep_think: ['Ask something hard…', 'Think a decision through…'],
    code: ['Describe what to build…', 'Paste an error to fix…'],
    creative: ['Start a story, poem or post…'],
    images: ['Describe an image…', 'Attach a photo to change it…'],
    video: ['Describe a scene…', 'Say how the camera moves…'],
    audio: ['Write what should be spoken…'],
    research: ['What should I look into?', 'Compare options, with sources…'],
    plan: ['Describe your goal…'],
  },
  status: {
    connecting: 'Connecting…',
  },
  tools: {
    promptEnhance: 'Prompt Enhance',
  },
});

/**
 * Derived from the definition above, so a new text is added there only.
 */
export type ChatInputCopy = ReturnType<typeof getChatInputCopy>;
