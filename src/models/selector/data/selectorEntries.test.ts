/*
 * Pins the selector's list, its opening category, the attachment summary and the use cases as
 * short strings, so one comparison covers both content and order. The five models are shared by
 * the list and category tests, and `list` flattens what buildSelectorEntries returns into words.
 * There, a section's title ends in a colon, and a category right after a model's name is its
 * `foreignCategory`.
 */
import { getModelSelectorCopy } from '@/models/selector/modelSelector.copy';
import { testModel } from '@/testing/testModel';
import { describeAttachments, type WaitingAttachment } from './attachmentReadability';
import { generateUseCases } from './modelDetails';
import { buildSelectorEntries, openingCategory, type SelectorFilters } from './selectorEntries';

const copy = getModelSelectorCopy('en');
/**
 * Belongs to two categories: filterByCategory finds it under image, while getModelCategory gives
 * video. The chat list leaves it out, though it's in `recents`.
 */
const both = testModel('small-shop/both', {
  supports_image_generation: true,
  supports_video_generation: true,
});
const seer = testModel('google/seer', { supports_vision: true, is_favorite: true });
/**
 * providerKey trims and lowercases this provider to 'openai', the key that the provider filter
 * below uses.
 */
const reader = testModel('openai/reader', { provider: ' OpenAI ', input_modalities: ['image', 'file'] });
const models = [testModel('small-shop/plain'), seer, testModel('nobody', { provider: '' }), reader, both];

/** Describes the entries in a few words. "!" marks a model that can't read the attachments. */
const list = (filters: Partial<SelectorFilters>, attachments: WaitingAttachment[] = []) =>
  buildSelectorEntries(
    { models, recents: [both, reader, seer], attachments },
    { category: 'chat', query: '', providers: [], ...filters },
    copy,
  )
    .map((entry) =>
      entry.kind === 'section'
        ? `${entry.title}:`
        : `${entry.readsAttachments ? '' : '!'}${entry.model.name.split('/').at(-1)}${entry.foreignCategory ?? ''}`,
    )
    .join(' ');

// In the last row, seer can't read the document, so it gets a "!" and is missing from the best
// section. Reader takes both types.
test.each([
  [
    'a category',
    list({ query: '  ' }),
    'FAVORITES: seer RECENTLY USED: reader seer OPENAI: reader GOOGLE: seer OTHER: nobody SMALL SHOP: plain',
  ],
  ['a provider', list({ providers: ['openai'] }), 'RECENTLY USED: reader OPENAI: reader'],
  ['a search, through all categories', list({ query: ' SHOP ' }), 'SMALL SHOP: plain bothVideo'],
  [
    'a picture and a document',
    list({ providers: ['openai', 'google'] }, [{ type: 'image' }, { type: 'document' }]),
    'BEST FOR THIS CHAT: reader FAVORITES: !seer RECENTLY USED: reader !seer OPENAI: reader GOOGLE: !seer',
  ],
])('the list for %s', (_, shown, expected) => {
  expect(shown).toBe(expected);
});

test('the selector opens on the first category that lists the model', () => {
  expect(['small-shop/both', 'google/seer', 'gone', ''].map((id) => openingCategory(models, id))).toEqual([
    'image',
    'chat',
    undefined,
    undefined,
  ]);
});

// 1280 / 1024 is 1.25, shown as 1.3 KB. A missing or NaN size adds nothing, so 2 ** 20 and an
// unknown size give 1.0 MB.
test.each([
  [[{ type: 'document', name: 'report.pdf', size: 1280 }], 'report.pdf · 1.3 KB'],
  [[{ type: 'image', name: '', size: Number.NaN }], 'Attachment'],
  [[{ type: 'image', size: 2 ** 20 }, { type: 'image' }], '2 attachments · 1.0 MB'],
])('%j is described as %s', (attachments, text) => {
  expect(describeAttachments(attachments, copy)).toBe(text);
});

// The use cases are joined in the order returned, so a changed order fails too.
test.each([
  ['perplexity/1', { supports_web_search: true }, 'research generalChat'],
  [
    'openai/1',
    { supports_function_calling: true, context_length: 200_000 },
    'toolUse longDocuments generalChat coding',
  ],
  [
    'meta/1',
    { supports_reasoning: true, supports_vision: true, supports_web_search: true },
    'complexAnalysis imageUnderstanding research coding',
  ],
  ['Black Forest Labs/1', {}, 'generalChat writing'],
])('%s with %j is best for %s', (id, fields, useCases) => {
  expect(generateUseCases(testModel(id, fields)).join(' ')).toBe(useCases);
});
