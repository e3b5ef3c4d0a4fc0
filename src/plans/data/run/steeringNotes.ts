import { asNumber, asRecords, asText } from '@/services/parse';

export const STEERING_NOTE_MAX_CHARS = 2000;

/** A note with which the user directs a running plan. It waits until a step uses it. */
export type SteeringNote = { id: string; text: string; createdAt: number; consumedByStepKey: string | null };

export const parseSteeringColumn = (value: unknown): SteeringNote[] =>
  asRecords(value, (note) => ({
    id: asText(note.id) ?? '',
    text: asText(note.text)?.trim().slice(0, STEERING_NOTE_MAX_CHARS) ?? '',
    createdAt: asNumber(note.createdAt) ?? 0,
    consumedByStepKey: asText(note.consumedByStepKey),
  })).filter(({ id, text }) => id && text);

/** A used note stays marked as used, because the response to sending it may arrive later than this news. */
export function mergeSteeringNotes(current: SteeringNote[], incoming: SteeringNote[]): SteeringNote[] {
  if (incoming.length === 0) return current;
  const byId = new Map(current.map((note) => [note.id, note]));
  for (const note of incoming) {
    if (note.consumedByStepKey || !byId.get(note.id)?.consumedByStepKey) byId.set(note.id, note);
  }
  return [...byId.values()].sort((a, b) => a.createdAt - b.createdAt);
}

export const pendingNotes = (notes: SteeringNote[]) => notes.filter((note) => !note.consumedByStepKey);

/** The user doesn't need the notes any more, even if the service still reports them as unused. */
export const withNotesUsed = (notes: SteeringNote[]) =>
  notes.map((note) => (note.consumedByStepKey ? note : { ...note, consumedByStepKey: 'none' }));
