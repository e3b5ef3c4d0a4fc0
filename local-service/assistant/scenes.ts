// The simulated assistant's "scenes": scripted replies, chosen by a word in the user's message.

import { join } from 'node:path';
import { findExports } from '../core/findExports';
import { type Scene, say } from './script';

const scenes = findExports<Scene[]>(join(__dirname, 'scenes')).flat();

export const scenesFor = (isAgent: boolean) =>
  scenes.filter(({ onlyIn }) => !onlyIn || onlyIn === (isAgent ? 'agent' : 'chat'));

const help: Scene = {
  triggerWords: ['help', 'scenes'],
  description: 'this list',
  title: 'What you can try here',
  script: ({ isAgent }) => [
    say(`
      I’m a scripted assistant: I know some scenes by heart, and what you write picks one of them. Any
      message with one of these words will do:
    `),
    say(
      scenesFor(isAgent)
        .map(({ triggerWords, description }) => `- **${triggerWords[0]}** – ${description}`)
        .join('\n'),
      // Words per second.
      90,
    ),
    say('Anything else gets a short, plain answer.'),
  ],
};

const offTopic: Scene = {
  triggerWords: [],
  description: 'a plain answer',
  script: ({ message, attachments }) => [
    say(
      attachments.length > 0
        ? `Thank you, ${attachments.map((name) => `*${name}*`).join(' and ')} arrived safely.`
        : `“${shorten(message)}” – I wish I knew.`,
    ),
    say(`
      I’m only the scripted assistant of the local service, and no model listens here. But I can show you
      what this app has up its sleeve: write **help** for the list, or try *“Research the ferries to the
      islands”*.
    `),
  ],
};

/** Used after a scene that has no suggestions of its own. */
export const DEFAULT_SUGGESTIONS = [
  'Research the ferries to the islands',
  'Ask me some questions',
  'Repeat…',
];

export const shorten = (text: string, length = 80) =>
  text.length > length ? `${text.slice(0, length - 1).trimEnd()}…` : text;

/** Returns the scene of the selected preset, or else the scene whose word comes first in the message. */
export function pickScene(message: string, { isAgent = false, presetId = '' } = {}): Scene {
  const available = [help, ...scenesFor(isAgent)];
  const preset = available.find(({ triggerWords }) => triggerWords.includes(presetId));
  if (preset) return preset;

  const found = available
    .map((scene) => ({ scene, position: message.search(anyWordOf(scene.triggerWords)) }))
    .filter(({ position }) => position >= 0)
    .sort((a, b) => a.position - b.position);
  return found[0]?.scene ?? offTopic;
}

const anyWordOf = (words: string[]) => new RegExp(`\\b(?:${words.join('|')})\\b`, 'i');

/** Returns the scene's title, or else the first sentence: "Please wake me. Thanks!" becomes "Wake me". */
export function titleFor(message: string) {
  const { title } = pickScene(message);
  if (title) return title;
  const [sentence = ''] = message.trim().split(/(?<=[.?!])\s|\n/);
  const words = sentence.replace(/^(please|can you|could you)\s+/i, '').replace(/[.?!\s]+$/, '');
  return shorten(words.charAt(0).toUpperCase() + words.slice(1), 48);
}
