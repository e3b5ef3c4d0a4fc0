/*
 * Checks the limit on a folder's contexts, the search by name or creator and the shortening of
 * names.
 */
import type { SelectedProject } from '@/chat/data/chatScope';
import { keyOfSelection, searchContexts, shortenName, toggleContext } from './defaultContexts';

const context = (id: string, more?: Partial<SelectedProject>) =>
  ({ id, name: id, isCommunity: false, creatorUsername: null, ...more }) as SelectedProject;

test('a sixth context is refused until one is removed, and is then added at the end', () => {
  const five = [...'abcde'].map((id) => context(id));
  // Has the same id as the first context but the key `community:a` instead of `personal:a`, so it
  // counts as a sixth context and not as a repeated one.
  const twin = context('a', { isCommunity: true });
  expect(toggleContext(five, twin)).toBeNull();
  const four = toggleContext(five, context('b')) ?? [];
  expect(keyOfSelection(toggleContext(four, twin) ?? [])).toBe(
    'personal:a|personal:c|personal:d|personal:e|community:a',
  );
});

test.each([
  ['  ', ['Boats', 'Tides']],
  [' BOAT', ['Boats']],
  ['asha', ['Tides']],
])('"%s" finds %j', (searchText, ids) => {
  const contexts = [context('Boats'), context('Tides', { creatorUsername: 'Asha_V' })];
  expect(searchContexts(contexts, searchText).map(({ id }) => id)).toEqual(ids);
});

test('a name of more than 18 characters is cut, but never within a character', () => {
  expect(shortenName('a'.repeat(18))).toBe('a'.repeat(18));
  // The emoji takes two UTF-16 units, so cutting by units could split one. Counted as characters,
  // 19 become 16: the "a" and 15 emoji.
  expect(shortenName(`a${'🐙'.repeat(18)}`)).toBe(`a${'🐙'.repeat(15)}...`);
});
