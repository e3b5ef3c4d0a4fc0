// What the simulated model says in ordinary calls. The user's words, such as "story", choose its answer.

import { writeWords } from '../../assistant/writeWords';
import { readText } from '../../core/read';
import type { LiveCall, LiveScript } from '../liveScript';

type PermissionRequest = { task_id: string; request_id: string };

/** Writes a story to be spoken: the heading "## March" becomes "March." */
const writeStory = (words: number) =>
  writeWords(words)
    .replace(/^## (.+)/gm, '$1.')
    .replace(/\s+/g, ' ');

async function search({ tools, callTool }: LiveCall, query: string) {
  const tool = tools.find((name) => name.startsWith('search_'));
  return tool
    ? readText((await callTool(tool, { query })).summary)
    : 'Choose a context or a meeting, and I will look there.';
}

async function startTask({ callTool }: LiveCall, request: string) {
  const { status } = await callTool('start_task', { request, title: 'Invitation to the crew', kind: 'act' });
  return status === 'error' ? 'I could not start that.' : 'I am on it.';
}

function greet({ instruction }: LiveCall) {
  const persona = /## Live Voice Persona: (.+)/.exec(instruction)?.[1];
  return `Hello, ${persona ? `this is ${persona}` : 'good to hear you'}. What shall we do today?`;
}

const everyday: LiveScript = {
  // These lines count as the user's words.
  linesToHear: [
    'Hello, can you hear me?',
    'Send an invitation to the crew.',
    'Yes, go ahead.',
    'Yes, she may.',
    'Tell me a story.',
  ],

  begin() {
    let pendingRequest: PermissionRequest | null = null;

    function respondToApp(note: string, call: LiveCall) {
      // The app asks for permission with a text such as: … task_id "run0", request_id "mail", and decision …
      const [, task_id, request_id] =
        /task_id "?([\w-]+)"?, request_id "?([\w-]+)"?, and decision/.exec(note) ?? [];
      if (task_id && request_id) {
        pendingRequest = { task_id, request_id };
        // For one action: "… goes ahead: Send the mail. Ask the user …"
        // For all of a kind (the scope): "… permission to answer mails for the rest …"
        const [, action, scope] =
          /goes ahead: (.+?)\.* Ask the user|permission to (.+?) for the rest/.exec(note) ?? [];
        return `I need your permission${scope ? ` to ${scope}` : `. ${action}`}. Shall I?`;
      }
      return note.startsWith('The session has just started')
        ? greet(call)
        : 'There is news of your task in the chat.';
    }

    async function answerRequest({ callTool }: LiveCall, task: PermissionRequest, isAllowed: boolean) {
      pendingRequest = null;
      const { status } = await callTool('respond_to_task', {
        ...task,
        decision: isAllowed ? 'allow' : 'deny',
      });
      if (status === 'error') return 'That did not get through.';
      return isAllowed ? 'Going ahead.' : 'Then I leave it.';
    }

    return ({ from, text }, call) => {
      const mentions = (words: string) => new RegExp(`\\b(${words})\\b`, 'i').test(text);
      if (from === 'app') return respondToApp(text, call);
      if (pendingRequest && mentions('yes|no')) return answerRequest(call, pendingRequest, mentions('yes'));
      if (mentions('invitation') && call.tools.includes('start_task')) return startTask(call, text);
      if (mentions('search|find')) return search(call, text);
      if (mentions('see')) return call.pictureCount() > 0 ? 'I can see your picture.' : 'I see nothing yet.';
      if (mentions('story'))
        return `Once upon a time. ${writeStory(Number(/(\d{1,4}) words/.exec(text)?.[1] ?? 200))} The end.`;
      if (mentions('hello')) return greet(call);
      return `You said: ${text}`;
    };
  },
};

export default everyday;
