// Tests most of the project's own lint rules, such as the *.grit files in this folder, with a project that breaks them.

import { spawnSync } from 'node:child_process';
import { cpSync, mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';

/** A file, what it imports, the start of the linter's message, and the imported names. */
const forbidden = [
  ['src/chat/data/a.ts', '@/meetings/screens/MeetingScreen', 'Only the routes'],
  ['src/chat/data/b.ts', '@/shell/startup', 'The shell imports'],
  ['src/ui/c.ts', '@/chat/data/chats', 'services, i18n, theme and ui can'],
  ['src/turns/data/r.ts', '@/chat/data/chats', 'The chat is built on this folder'],
  ['src/chat/data/d.ts', '@/meetings/helpers', 'From another feature, import only'],
  ['src/plans/components/x.ts', '@/services/device/media/RemoteImage', 'An email may have told'],
  ['src/chat/data/e.ts', 'expo-haptics', 'Only src/services/device'],
  ['src/chat/f.ts', '../meetings/data/meetings', 'Import files of other folders'],
  ['src/chat/data/g.ts', '../../meetings/data/meetings', 'Import across folders'],
  ['src/chat/data/h.ts', 'lucide-react-native', 'This bundles every icon'],
  ['src/chat/data/index.ts', './chats', 'No index files'],
  ['src/chat/components/m.ts', 'react-native', 'Use the control of this name', 'Pressable'],
  ['src/ui/controls/n.ts', 'react-native', 'Use the control of this name', 'View, Text as Label'],
];

/**
 * Rows have the same shape as in `forbidden`, but the test expects no report for these files, so a
 * single one makes it fail. The empty third entry in the last row only holds the place of the
 * message, so that the imported name can follow.
 */
const allowed = [
  ['src/app/index.ts', '@/chat/screens/ChatScreen'],
  ['src/shell/i.ts', './startup'],
  ['src/chat/data/j.ts', '@/meetings/data/meetings'],
  ['src/chat/data/k.ts', '@/meetings/meetings.copy'],
  ['src/chat/data/l.ts', 'react-native-reanimated'],
  ['src/services/device/haptics.ts', 'expo-haptics'],
  ['src/ui/controls/Text.tsx', 'react-native', '', 'Text'],
];

const ALERT_FILE = 'src/chat/components/o.tsx';
const ENGLISH_TEXT_FILE = 'src/chat/components/u.tsx';
const ANIMATION_FILE = 'src/chat/components/w.ts';
const MISSING_API_FILE = 'src/chat/data/q.ts';
const PRESS_FILE = 'src/chat/components/q.ts';

const STORES_FOLDER = 'src/chat/screen/stores';
/**
 * This file and `turn/turn.ts` get the same two statements. One report is expected here and none
 * there, so the rule must go by the file's path.
 */
const STORE_WRITER_FILE = `${STORES_FOLDER}/send/s.ts`;

const REQUEST_FILE = 'src/chat/data/p.ts';
/**
 * Each call becomes one line of `REQUEST_FILE`. The refused ones must give one report each, and
 * the allowed ones none.
 */
const requests = {
  refused: [
    'callApi(path, { body })',
    "fetchAsUser(path, { method: 'DELETE' })",
    'callApi(path, call)',
    'supabase.from(table).update(row).eq(key, id)',
  ],
  allowed: [
    'callApi(path, { query })',
    'callApi(path, { changesNothing: true, body })',
    'makeSure(() => callApi(path, { body }))',
    'makeOnce<unknown>(key, async () => read(await callApi(path, { body })), find)',
    'deletion(() => supabase.from(table).delete().eq(key, id))',
  ],
};

test('the linter reports each rule that is broken, and nothing else', () => {
  // The files that break the rules are written to a temporary copy, so the real `src` stays
  // untouched. The paths copied below are relative, so the test must run in the project's folder.
  const project = mkdtempSync(path.join(tmpdir(), 'marrowtide-lint-'));
  for (const file of ['biome.json', 'package.json', 'scripts/lint']) {
    cpSync(file, path.join(project, file), { recursive: true });
  }
  for (const [file = '', source, , names = 'value'] of [...forbidden, ...allowed]) {
    mkdirSync(path.dirname(path.join(project, file)), { recursive: true });
    // The file exports what it imports, so no name is left unused. For 'View, Text as Label', the
    // replacement drops "Text as " and the export becomes `{ View, Label }`.
    writeFileSync(
      path.join(project, file),
      `import { ${names} } from '${source}';\n\nexport const copy = { ${names.replace(/\w+ as /, '')} };\n`,
    );
  }
  // Two elements have the alert role here, but exactly one report is expected.
  writeFileSync(
    path.join(project, ALERT_FILE),
    'export const note = <View role="alert" footer={<Text role="alert" />} />;\n',
  );

  // Exactly four reports are expected for these two lines, so texts that aren't English wording,
  // such as the icon's name, have to pass.
  writeFileSync(
    path.join(project, ENGLISH_TEXT_FILE),
    'export const words = <Text label="Done" title="Marrowtide" placeholder="https://…" icon="circle">Add it</Text>;\n' +
      "void <Text hint='Write on' error={isShort ? 'Write more' : null} label={text(isOld ? 'Old' : 'New')} />;\n",
  );

  writeFileSync(path.join(project, ANIMATION_FILE), 'export const blinking = { animationName: frames };\n');

  writeFileSync(
    path.join(project, PRESS_FILE),
    'window.open(address);\nnavigator.clipboard.writeText(text);\n',
  );

  writeFileSync(
    path.join(project, MISSING_API_FILE),
    'export const isAddress = (text: string) => URL.canParse(text);\n',
  );

  for (const file of [STORE_WRITER_FILE, `${STORES_FOLDER}/turn/turn.ts`]) {
    mkdirSync(path.dirname(path.join(project, file)), { recursive: true });
    writeFileSync(path.join(project, file), 'chat.turn.set(idle);\nplan.set(none);\n');
  }
  // Shows that a write through `patch` counts as well, not only one through `set`.
  writeFileSync(path.join(project, `${STORES_FOLDER}/t.ts`), 'patch(chat.next, changes);\n');

  writeFileSync(
    path.join(project, REQUEST_FILE),
    [...requests.refused, ...requests.allowed].map((call) => `${call};\n`).join(''),
  );

  const biome = require.resolve('@biomejs/biome/bin/biome');
  // The temporary folder is no Git repository, so version control is off. The limit is lifted
  // because 28 reports are expected, and a shortened list would fail the comparison.
  const options = ['--vcs-enabled=false', '--reporter=json', '--max-diagnostics=none'];
  // `spawnSync` doesn't throw when the linter exits with an error code, as it does after finding
  // errors, so the output can still be read.
  const { stdout } = spawnSync(process.execPath, [biome, 'lint', 'src', ...options], {
    cwd: project,
    encoding: 'utf8',
  });
  // Deleted before anything is parsed or compared, so a failing expectation leaves no folder
  // behind.
  rmSync(project, { recursive: true });

  const reports: { message: string; location: { path: string } }[] = JSON.parse(stdout).diagnostics;
  // Sorting compares each row as joined text, beginning with the path, so the order in which the
  // linter reports files doesn't matter. Reports for the same file all expect the same message, so
  // their order among themselves doesn't matter either.
  const found = reports.map(({ location, message }) => [location.path, message]).sort();
  // Compares whole lists, so a missing report fails the test just as an extra one does. The empty
  // second entries stand where `forbidden` has the import, so that one `map` can read all rows.
  expect(found).toEqual(
    [
      ...forbidden,
      [ALERT_FILE, '', 'Phones announce nothing for this'],
      ...Array(4).fill([ENGLISH_TEXT_FILE, '', 'in English in every language']),
      [ANIMATION_FILE, '', 'Use ui/motion/MotionView'],
      [MISSING_API_FILE, '', 'older browsers'],
      [PRESS_FILE, '', 'only during a press'],
      [PRESS_FILE, '', 'only during a press'],
      [STORE_WRITER_FILE, '', 'Only one file may write this store'],
      [`${STORES_FOLDER}/t.ts`, '', 'Only one file may write this store'],
      ...requests.refused.map(() => [REQUEST_FILE, '', 'The response may get lost']),
    ]
      .map(([file, , message]) => [file, expect.stringContaining(message ?? '')])
      .sort(),
  );
});
