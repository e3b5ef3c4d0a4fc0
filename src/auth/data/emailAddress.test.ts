/*
 * Checks the shape of email addresses, the removal of plus tags and the domain used for single
 * sign-on, mostly with malformed input at the edges of each rule.
 */
import { getSsoEmailDomain, hasPlusAlias, looksLikeEmail, withoutPlusTag } from './emailAddress';

test.each([
  ['maya@marrowtide.test', true],
  ['maya@marrowtide', false],
  ['maya@marrowtide.', false],
  ['ma ya@marrowtide.test', false],
  ['maya@home@marrowtide.test', false],
])('whether "%s" has the shape of an address: %s', (text, expected) => {
  expect(looksLikeEmail(text)).toBe(expected);
});

// Null stands for an address without a tag, which must come back unchanged. With several plus
// signs, the cut is at the first.
test.each([
  ['maya+news+old@marrowtide.test', 'maya@marrowtide.test'],
  ['+maya@marrowtide.test', null],
  ['maya@marrow+tide.test', null],
])('the address %s without its tag is %s', (address, bare) => {
  expect(hasPlusAlias(address)).toBe(bare !== null);
  expect(withoutPlusTag(address)).toBe(bare ?? address);
});

// Spaces around the address and capitals are accepted, but a hyphen may not begin or end a part of
// the domain.
test.each([
  [' Asha@Harbour-Hale.Test ', 'harbour-hale.test'],
  ['asha@harbour', null],
  ['asha@-harbour.test', null],
  ['asha@harbour-.test', null],
  ['asha@harbour..test', null],
  ['a@b@harbour.test', null],
  ['@harbour.test', null],
])('the organisation of "%s" is %s', (address, domain) => {
  expect(getSsoEmailDomain(address)).toBe(domain);
});
