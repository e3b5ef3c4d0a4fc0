/*
 * Defines the steps and starting state of the new meeting sheet, with pure functions that read a
 * transcript or a file name.
 */
import type { PickedDocument } from '@/services/device/files/pickers.types';

export type NewMeetingStep = 'landing' | 'record' | 'join' | 'upload' | 'paste';

/** The state of the sheet for a new meeting at first, and after it closes. */
export const NOTHING_PICKED = {
  step: 'landing' as NewMeetingStep,
  uploadTitle: '',
  file: null as PickedDocument | null,
};

export type PickedProps = {
  picked: typeof NOTHING_PICKED;
  /**
   * Takes only the fields that change, so choosing a step needn't repeat the file or the title.
   */
  onPick: (change: Partial<typeof NOTHING_PICKED>) => void;
};

export const MAX_PASTED_TRANSCRIPT_CHARS = 500_000;

/** Matches "Asha: Good morning". */
const LABELLED_LINE = /^\s*([^\s:][^:]{0,48}):\s+\S/;

export function analyseTranscript(text: string) {
  // A line without a label yields an empty array, which `flatMap` drops.
  const labels = text
    .split('\n')
    .flatMap((line) => LABELLED_LINE.exec(line)?.[1]?.trim().toLowerCase() ?? []);
  // `match` returns null for blank text, hence the 0.
  return { words: text.match(/\S+/g)?.length ?? 0, characters: text.length, speakers: new Set(labels).size };
}

export const fileExtensionLabel = (name: string) => /\.([^.]+)$/.exec(name)?.[1]?.toUpperCase() ?? null;

export const withoutExtension = (name: string) => name.replace(/\.[^/.]+$/, '');
