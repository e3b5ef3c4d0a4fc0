// The simulated assistant uses no model. It has "scenes", which are scripted replies, and a word in the user's message
// decides which one it plays.

import { join } from 'node:path';
import { findExports } from '../core/findExports';
import { type Scene, say } from './script';

/** Each file in `scenes/` exports a list of scenes by default. */
const scenes = findExports<Scene[]>(join(__dirname, 'scenes')).flat();

export const scenesFor = (isAgent: boolean) =>
  scenes.filter(({ only }) => !only || only === (isAgent ? 'agent' : 'chat'));

const help: Scene = {
  words: ['help', 'scenes'],
  shows: 'this list',
  title: 'What you can try here',
  script: ({ isAgent }) => [
    say(`
      I’m a scripted assistant: I know some scenes by heart, and what you write picks one of them. Any
      message with one of these words will do:
    `),
    say(
      scenesFor(isAgent)
        .map(({ words, shows }) => `- **${words[0]}** – ${shows}`)
        .join('\n'),
      90,
    ),
    say('Anything else gets a short, plain answer.'),
  ],
};

const offTopic: Scene = {
  words: [],
  shows: 'a plain answer',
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

/** The suggested follow-up messages after a scene that has none of its own. */
export const anyTime = ['Research the ferries to the islands', 'Ask me some questions', 'Repeat…'];

export const shorten = (text: string, length = 80) =>
  text.length > length ? `${text.slice(0, length - 1).trimEnd()}…` : text;

/** Returns the scene of the selected preset, or else the scene whose word comes first in the message. */
export function pickScene(message: string, { isAgent = false, presetId = '' } = {}): Scene {
  const offered = [help, ...scenesFor(isAgent)];
  const preset = offered.find(({ words }) => words.includes(presetId));
  if (preset) return preset;

  const found = offered
    .map((scene) => ({ scene, position: message.search(anyOf(scene.words)) }))
    .filter(({ position }) => position >= 0)
    .sort((a, b) => a.position - b.position);
  return found[0]?.scene ?? offTopic;
}

const anyOf = (words: string[]) => new RegExp(`\\b(?:${words.join('|')})\\b`, 'i');

/** Returns a title for a chat that begins with this message. */
export function titleFor(message: string) {
  const { title } = pickScene(message);
  if (title) return title;
  const [sentence = ''] = message.trim().split(/(?<=[.?!])\s|\n/);
  const words = sentence.replace(/^(please|can you|could you)\s+/i, '').replace(/[.?!\s]+$/, '');
  return shorten(words.charAt(0).toUpperCase() + words.slice(1), 48);
}
