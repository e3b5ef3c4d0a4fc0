/*
 * Checks the rules that turn a stored context into the publishing form and the form into a
 * request, and those that decide who manages access.
 */
import { readContext } from '@/contexts/data/contextRecord';
import { managerOf, seedPublishForm, toPublication } from './publishRules';

// A visibility in the share state overrides the stored one, even if that means nobody else manages
// the context.
test.each([
  ['team', null, 'team'],
  ['enterprise', null, 'organization'],
  ['team', 'private', null],
  ['private', 'enterprise', 'organization'],
])('a context stored as %s whose share state says %s is managed by: %s', (stored, visibility, manager) => {
  expect(managerOf(readContext({ visibility: stored }), { visibility })).toBe(manager);
});

test('a link that allows editing opens the documents, and empty fields aren’t sent', () => {
  // The blank description and tagline become undefined, which `toEqual` treats like missing
  // fields.
  const form = { ...seedPublishForm(readContext({ visibility: 'public' })), tags: 'a, ,b,,', tagline: ' ' };
  expect(toPublication(form, 'edit')).toEqual({
    visibility: 'unlisted',
    category: 'other',
    tags: ['a', 'b'],
    source_visibility: 'open',
  });
});

test('a form that nobody has changed publishes a context as it is', () => {
  const context = {
    visibility: 'unlisted',
    description: 'Tides and winds',
    tagline: 'By the hour',
    category: 'science',
    tags: ['sea', 'moon'],
    source_visibility: 'open',
  };
  expect(toPublication(seedPublishForm(readContext(context)), 'view')).toEqual(context);
});
