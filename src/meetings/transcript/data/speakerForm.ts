import type { MeetingPerson } from '@/meetings/data/people';
import type { PersonAssignment, SpeakerChange, TranscriptSpeaker } from './transcript';

export type SpeakerForm = {
  label: string;
  /** Whether the speaker is a known person, a new one, or not identified. */
  mode: 'existing' | 'create' | 'none';
  person: Pick<MeetingPerson, 'id' | 'clusterKey' | 'displayName'> | null;
  fullName: string;
  email: string;
  /** Whether the new person's name also becomes the speaker's label. */
  renamesToPerson: boolean;
};

/** "label-only" changes only the name. "clear" also removes the person. */
export type SaveAction = 'assign' | 'label-only' | 'clear';

/** Whether the text is a default name, such as "Speaker 2". */
export const isGenericPersonLabel = (text: string) =>
  /^(?:(?:speaker|participant)(?:\s+[0-9]+)?|(?:unknown|unnamed)(?:\s+person)?)$/i.test(text.trim());

const asFullName = (label: string) => (isGenericPersonLabel(label) ? '' : label);

export const createForm = ({
  display_name: label,
  person_id: id,
  ...speaker
}: TranscriptSpeaker): SpeakerForm => ({
  label,
  mode: 'existing',
  person: id
    ? { id, clusterKey: speaker.person_cluster_key ?? id, displayName: speaker.person_display_name ?? label }
    : null,
  fullName: asFullName(label),
  email: speaker.person_primary_email ?? '',
  renamesToPerson: true,
});

export const switchMode = (form: SpeakerForm, mode: SpeakerForm['mode']): SpeakerForm => ({
  ...form,
  mode,
  fullName: mode === 'create' && form.fullName === '' ? asFullName(form.label) : form.fullName,
});

/** Switching to another mode doesn't count. */
export const hasChanged = (form: SpeakerForm, initial: SpeakerForm) =>
  form.label !== initial.label ||
  form.person?.id !== initial.person?.id ||
  (form.mode === 'create' && (form.fullName !== initial.fullName || form.email !== initial.email));

export const choosePerson = (person: MeetingPerson): Partial<SpeakerForm> => ({
  person,
  label: person.displayName,
  fullName: person.displayName,
  email: person.primaryEmail ?? '',
});

/** Returns the name of the person whom the form assigns, or null if it assigns nobody. */
export function assignedName({ mode, person, fullName }: SpeakerForm) {
  if (mode === 'existing') return person?.displayName ?? null;
  return mode === 'create' ? asFullName(fullName).trim() || null : null;
}

export type FormError = `error.${'enterSpeaker' | 'chooseExisting' | 'enterFullName' | 'realName'}`;

function assignmentOf({ mode, person, fullName, email }: SpeakerForm): PersonAssignment | FormError {
  if (mode !== 'create')
    return person ? { mode: 'existing', cluster_key: person.clusterKey } : 'error.chooseExisting';
  if (!fullName.trim()) return 'error.enterFullName';
  if (isGenericPersonLabel(fullName)) return 'error.realName';
  return { mode: 'create', display_name: fullName.trim(), primary_email: email.trim() || null };
}

/** Returns the change to send, or the key of the text that says what is missing. */
export function buildSpeakerChange(
  speaker_key: string,
  form: SpeakerForm,
  action: SaveAction,
): SpeakerChange | FormError {
  const usesFullName = action === 'assign' && form.mode === 'create' && form.renamesToPerson;
  const display_name = (usesFullName ? form.fullName : form.label).trim();
  if (!display_name) return 'error.enterSpeaker';
  if (action === 'label-only') return { speaker_key, display_name };
  const person_assignment = action === 'clear' ? ({ mode: 'none' } as const) : assignmentOf(form);
  return typeof person_assignment === 'string'
    ? person_assignment
    : { speaker_key, display_name, person_assignment };
}
