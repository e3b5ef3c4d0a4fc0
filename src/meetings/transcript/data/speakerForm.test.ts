/*
 * Checks what the speaker form sends for each way of saving, and which error key it returns if
 * something is missing. The cases start from one form for an unidentified speaker and override
 * only the fields that matter to them.
 */
import {
  buildSpeakerChange,
  createForm,
  isGenericPersonLabel,
  type SaveAction,
  type SpeakerForm,
  switchMode,
} from './speakerForm';

/**
 * Without a `person_id`, the form has no person, and its generic label leaves `fullName` empty.
 */
const form = createForm({
  speaker_key: 's2',
  raw_speaker_name: 'Speaker 2',
  display_name: 'Speaker 2',
  segment_count: 1,
});
/**
 * The two ids differ, so the test notices if the wrong one is sent as `cluster_key`.
 */
const person = { id: 'id', clusterKey: 'cluster', displayName: 'Asha' };
const creating = { mode: 'create', fullName: ' Ingrid ' } as const;
const created = { mode: 'create', display_name: 'Ingrid', primary_email: null };

// In the "enterFullName" case, `renamesToPerson` must be false. Otherwise the empty full name
// would also be the label, and "enterSpeaker" would be returned first.
test.each<[SaveAction, Partial<SpeakerForm>, unknown]>([
  ['label-only', { ...creating, label: ' Skipper ' }, { display_name: 'Skipper' }],
  ['clear', { person }, { display_name: 'Speaker 2', person_assignment: { mode: 'none' } }],
  [
    'assign',
    { person },
    { display_name: 'Speaker 2', person_assignment: { mode: 'existing', cluster_key: 'cluster' } },
  ],
  ['assign', creating, { display_name: 'Ingrid', person_assignment: created }],
  [
    'assign',
    { ...creating, renamesToPerson: false },
    { display_name: 'Speaker 2', person_assignment: created },
  ],
  ['label-only', { label: ' ' }, 'error.enterSpeaker'],
  ['assign', {}, 'error.chooseExisting'],
  ['assign', { mode: 'create', renamesToPerson: false }, 'error.enterFullName'],
  ['assign', { mode: 'create', fullName: 'Participant 4' }, 'error.realName'],
])('%s with %j', (action, values, sent) => {
  // Strict equality also rejects a `person_assignment` key that is present but undefined.
  expect(buildSpeakerChange('s2', { ...form, ...values }, action)).toStrictEqual(
    typeof sent === 'object' ? { speaker_key: 's2', ...sent } : sent,
  );
});

test('a generic label such as "Speaker 2" never becomes a person’s name', () => {
  // The first three match. "Speaker7" lacks the space, "unknown" may only be followed by "person",
  // and only the digits 0 to 9 count.
  expect(
    [
      ' Speaker   7 ',
      'PARTICIPANT',
      'unknown  person',
      'Speaker7',
      'unknown speaker',
      'speaker २',
      '',
    ].filter(isGenericPersonLabel),
  ).toHaveLength(3);
  expect(['Speaker 2', 'Asha'].map((label) => switchMode({ ...form, label }, 'create').fullName)).toEqual([
    '',
    'Asha',
  ]);
});
