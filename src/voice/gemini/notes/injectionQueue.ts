import { shorten } from '@/services/shorten';

/**
 * Notes for the voice model ("injections") wait until nobody is speaking, and are sent in the order of these channels.
 * A full queue first drops notes of the first channel that has any.
 * - "context": facts about the user's selection
 * - "silent": news that the model should know
 * - "spoken": news that the model should tell the user
 */
const INJECTION_CHANNELS = ['context', 'silent', 'spoken'] as const;

export type InjectionChannel = (typeof INJECTION_CHANNELS)[number];
export type InjectionNote = {
  channel: InjectionChannel;
  text: string;
  /** A newer note about the same thing replaces this one. */
  about?: string;
  /** Whether the note was queued again, as the model couldn't say it. */
  isRepeated?: boolean;
  /** Called each time a "spoken" note is sent. */
  onSent?: () => void;
};
export type InjectionQueue = { notes: readonly InjectionNote[] };
/** `turnComplete`: whether the model should speak now. */
type InjectionBatch = { channel: InjectionChannel; text: string; turnComplete: boolean; noteCount: number };

/** How many characters of each channel are sent at once. */
const INJECTION_BUDGETS = { context: 3000, silent: 2000, spoken: 2000 };
const MAX_QUEUED_NOTES = 24;

const INJECTION_HEADERS = {
  context: 'Here is additional context for this conversation. Use it when relevant:',
  silent:
    'Operational status update for the live voice session.\nUse this as private context. Do not answer this update directly unless the user asks about it.',
  spoken:
    'Operational event in the live voice session — this is not something the user said.\nTell the user about it now in one or two short natural spoken sentences, in the language of the conversation, then continue normally.',
};

export const emptyInjectionQueue = (): InjectionQueue => ({ notes: [] });

export const withdrawInjection = ({ notes }: InjectionQueue, about: InjectionNote['about']) => ({
  notes: notes.filter((queued) => !about || queued.about !== about),
});

export function enqueueInjection(before: InjectionQueue, note: InjectionNote): InjectionQueue {
  const queue = withdrawInjection(before, note.about);
  const text = note.text.trim();
  if (!text || queue.notes.some((queued) => queued.channel === note.channel && queued.text === text))
    return queue;
  const notes = [...queue.notes, { ...note, text }];
  if (notes.length <= MAX_QUEUED_NOTES) return { notes };
  const [leastNeeded] = INJECTION_CHANNELS.flatMap((channel) => notesOf(notes, channel));
  return { notes: notes.filter((queued) => queued !== leastNeeded) };
}

/** Queues notes again that the model never told the user, but only once. */
export const requeueNotes = (before: InjectionQueue, notes: readonly InjectionNote[]) =>
  notes
    .filter(
      ({ about, isRepeated }) => !isRepeated && !before.notes.some((note) => about && note.about === about),
    )
    .reduce((queue, note) => enqueueInjection(queue, { ...note, isRepeated: true }), before);

const notesOf = (notes: readonly InjectionNote[], channel: InjectionChannel) =>
  notes.filter((note) => note.channel === channel);

/** Takes the oldest notes of each channel that fit its budget. A note that is longer than the whole budget is cut. */
export function takeInjections({ notes }: InjectionQueue) {
  const taken = new Set<InjectionNote>();
  const batches: InjectionBatch[] = [];
  for (const channel of INJECTION_CHANNELS) {
    const budget = INJECTION_BUDGETS[channel];
    const texts: string[] = [];
    let usedChars = 0;
    for (const note of notesOf(notes, channel)) {
      usedChars += Math.min(note.text.length, budget) + (usedChars > 0 ? 1 : 0);
      if (usedChars > budget) break;
      taken.add(note);
      texts.push(note.text.length > budget ? `${shorten(note.text, budget, '')}\n...[truncated]` : note.text);
    }
    if (texts.length > 0) batches.push(composeBatch(channel, texts));
  }
  return {
    batches,
    notesToSay: [...taken].filter(({ channel }) => channel === 'spoken'),
    remaining: { notes: notes.filter((note) => !taken.has(note)) },
  };
}

function composeBatch(channel: InjectionChannel, texts: string[]): InjectionBatch {
  const body = texts.length === 1 ? texts[0] : texts.map((text, at) => `${at + 1}. ${text}`).join('\n');
  return {
    channel,
    text: `${INJECTION_HEADERS[channel]}\n\n${body}`,
    turnComplete: channel === 'spoken',
    noteCount: texts.length,
  };
}
