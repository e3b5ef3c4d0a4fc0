import { asOneOf, asRecord, asText } from '@/services/parse';

/** A note that the service adds below a complete reply. */
export type ClosingNote = { kind: 'grounding' | 'checklist'; text: string };

const CLOSING_NOTE_MAX_CHARS = 4000;

export function storedClosingNote(value: unknown): ClosingNote | null {
  const { kind, text } = asRecord(value);
  const knownKind = asOneOf(['grounding', 'checklist'] as const, kind);
  const note = asText(text)?.trim().slice(0, CLOSING_NOTE_MAX_CHARS);
  return knownKind && note ? { kind: knownKind, text: note } : null;
}

export const closingNoteDisplayText = (note?: ClosingNote | null) =>
  note?.text.replaceAll('**', '').trim() ?? '';

/** Returns the text to copy, with the note as a quotation below the reply. */
export function withClosingNote(content: string, note?: ClosingNote | null): string {
  const text = closingNoteDisplayText(note);
  if (!text) return content;
  const quotation = text
    .split('\n')
    .map((line) => `> ${line}`.trimEnd())
    .join('\n');
  return content.trim() ? `${content}\n\n${quotation}` : quotation;
}
