/*
 * Checks the functions behind the sheet with tables of examples: reading call links, counting a
 * pasted transcript, and describing a picked file. The link and size functions are shared ones
 * from other folders, so a change made there for another screen can fail here.
 */
import { describeMeetingUrl, detectPlatformFromUrl, findCallLink } from '@/meetings/data/callLinks';
import { formatFileSize } from '@/services/formatFileSize';
import { analyseTranscript, fileExtensionLabel, withoutExtension } from './newMeetingForm';

test.each([
  ['https://eu02web.ZOOM.us/j/5550123?pwd=x', 'Zoom', '5550123'],
  ['Join at meet.google.com/ABC-defg-hij.', 'Google Meet', 'abc-defg-hij'],
  ['https://teams.live.com/meet/1', 'Teams', undefined],
  ['https://example.test/j/1', null, undefined],
])('the link %s', (link, platform, room) => {
  expect([detectPlatformFromUrl(link), describeMeetingUrl(link)?.p0]).toEqual([platform, room]);
});

// A call link must win over other links around it, such as an agenda or a calendar file. Links
// wrapped by a mail or search service are unwrapped and decoded, and text without a call link
// comes back merely trimmed.
test.each([
  [' https://zoom.us/j/1?pwd=a.1 ', 'https://zoom.us/j/1?pwd=a.1'],
  [
    'Asha invites you (see https://harbour.test/agenda). Join Zoom Meeting https://us02web.zoom.us/j/81?pwd=Ab.1 Meeting ID: 81',
    'https://us02web.zoom.us/j/81?pwd=Ab.1',
  ],
  [
    'Join now<https://teams.microsoft.com/l/meetup-join/19%3a/0?context=%7b%7d> Help',
    'https://teams.microsoft.com/l/meetup-join/19%3a/0?context=%7b%7d',
  ],
  [
    'Weekly: https://us02web.zoom.us/meeting/tZ1/ics?icsToken=a Join Zoom Meeting https://us02web.zoom.us/j/81',
    'https://us02web.zoom.us/j/81',
  ],
  [
    'https://eur01.safelinks.protection.outlook.com/?url=https%3A%2F%2Fteams.microsoft.com%2Fl%2Fmeetup-join%2F1%3Fc%3D2&data=05',
    'https://teams.microsoft.com/l/meetup-join/1?c=2',
  ],
  ['https://www.google.com/url?q=https://us02web.zoom.us/j/81&sa=D', 'https://us02web.zoom.us/j/81'],
  ['We meet at meet.google.com/abc-defg-hij.', 'https://meet.google.com/abc-defg-hij'],
  [' tomorrow at nine ', 'tomorrow at nine'],
])('the notetaker gets the link in %j', (pasted, link) => {
  expect(findCallLink(pasted)).toBe(link);
});

// In the second row, "ASHA" and "asha" are one speaker, and the colon that stands alone counts as
// a word, which makes 8. In the third row no colon is followed by a space, so neither "Asha" nor
// "https" is a speaker.
test.each([
  ['   ', 0, 0],
  ['ASHA: High tide.\n  asha : Yes.\nTomas: When?', 8, 2],
  ['Asha:no space\nhttps://example.test/a b', 4, 0],
])('a pasted transcript %j', (text, words, speakers) => {
  expect(analyseTranscript(text)).toEqual({ words, speakers, characters: text.length });
});

test('a picked file is described by its name and size', () => {
  // The edge cases are a name that is all extension and one that ends in a dot, which has no
  // extension and stays whole.
  const names = ['call.final.m4a', '.m4a', 'call.', 'call'];
  expect(names.map(withoutExtension)).toEqual(['call.final', '', 'call.', 'call']);
  expect(names.map(fileExtensionLabel)).toEqual(['M4A', 'M4A', null, null]);
  expect([1023, 1024, 2 ** 30 + 1].map(formatFileSize)).toEqual(['1023 B', '1.0 KB', '1024.0 MB']);
});
