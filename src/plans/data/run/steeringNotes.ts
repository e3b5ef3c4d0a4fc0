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

/** Merges notes by their id. A used note stays marked as used, even if an older response arrives later. */
export function mergeSteeringNotes(current: SteeringNote[], incoming: SteeringNote[]): SteeringNote[] {
  if (incoming.length === 0) return current;
  const byId = new Map(current.map((note) => [note.id, note]));
  for (const note of incoming) {
    if (note.consumedByStepKey || !byId.get(note.id)?.consumedByStepKey) byId.set(note.id, note);
  }
  return [...byId.values()].sort((a, b) => a.createdAt - b.createdAt);
}

export const pendingNotes = (notes: SteeringNote[]) => notes.filter((note) => !note.consumedByStepKey);

/** Marks all notes as used, with the key "none", when their text was given back to the user (see `lateTextOf`). */
export const withNotesUsed = (notes: SteeringNote[]) =>
  notes.map((note) => (note.consumedByStepKey ? note : { ...note, consumedByStepKey: 'none' }));
