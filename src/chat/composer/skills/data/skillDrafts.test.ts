/*
 * Tests how drafts are separated from selectable skills, matched to a chat and announced. Records
 * are built with `readSkill`, so absent fields get their usual defaults. The last test also reads
 * `draftBindings`, a store shared by the whole module, which the watch fills.
 */
import { createDraftWatch, draftBindings } from './skillDrafts';
import { draftsForChat, partitionSkills, readSkill } from './skillRecord';

const draft = (id: string, fields = {}) => readSkill({ id, is_draft: true, ...fields });
const from = (origin_chat_id: string) => ({ metadata: { origin_chat_id } });
const ids = (skills: { id: string }[]) => skills.map(({ id }) => id);

test('drafts are separated from the skills that can be selected, with the newest first', () => {
  const usable = { enabled: true, user_invocable: true };
  const { live, drafts } = partitionSkills([
    draft('undated', usable),
    draft('old', { updated_at: '2024-05-01' }),
    readSkill({ id: 'off', user_invocable: true }),
    readSkill({ id: 'usable', ...usable }),
    draft('new', { updated_at: '2024-05-02' }),
  ]);
  // 'undated' is enabled but still a draft, and its empty date sorts below the others. 'off' isn't
  // enabled, so it is in neither list.
  expect([ids(live), ids(drafts)]).toEqual([['usable'], ['new', 'old', 'undated']]);
});

test('a draft that contains its chat’s id is only shown in that chat', () => {
  const drafts = [
    draft('ours', from('a')),
    draft('theirs', from('b')),
    draft('bound'),
    draft('loose', from('')),
  ];
  // 'theirs' names chat 'b' itself, which outweighs this binding to 'a'.
  const bindings = { theirs: 'a', bound: 'a' };
  expect(ids(draftsForChat(drafts, 'a', bindings))).toEqual(['ours', 'bound']);
  expect(ids(draftsForChat(drafts, 'a', bindings, true))).toEqual(['ours', 'bound', 'loose']);
  expect(draftsForChat(drafts, null, bindings, true)).toEqual([]);
});

test('a new draft of the open chat is announced once, when the turn has ended', () => {
  const notice = createDraftWatch();
  const known = [draft('earlier', from('a'))];
  expect(notice(known, 'a', false)).toBe(false);
  known.push(draft('elsewhere', from('b')));
  expect(notice(known, 'a', false)).toBe(false);
  known.push(draft('fresh'));
  // A call during streaming doesn't mark 'fresh' as seen, so the second call still finds it.
  expect([true, false, false].map((isStreaming) => notice(known, 'a', isStreaming))).toEqual([
    false,
    true,
    false,
  ]);
  expect(ids(draftsForChat(known, 'a', draftBindings.snapshot()))).toEqual(['earlier', 'fresh']);
});
