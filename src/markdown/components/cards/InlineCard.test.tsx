/*
 * Draws cards as part of a whole reply and checks their texts, sizes and roles. `show` puts the
 * card's HTML into a fenced block between two paragraphs, or leaves the fence open to imitate a
 * reply that is still arriving.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { openLink } from '@/services/links/links';
import { renderUi } from '@/testing/renderUi';
import { StableMarkdown } from '../StableMarkdown';

jest.mock('@/services/links/links', () => ({ openLink: jest.fn() }));

async function show(card: string, isStreaming = false) {
  const text = `Before.\n\n\`\`\`card\n${card}${isStreaming ? '' : '\n```\n\nAfter.'}`;
  await renderUi(<StableMarkdown isStreaming={isStreaming}>{text}</StableMarkdown>);
}
const sizeOf = (text: string) => StyleSheet.flatten(screen.getByText(text).props.style).fontSize;

test('a card is drawn with its figures, lists, bars and links', async () => {
  await show(`
    <div class="mt-card">
      <div class="mt-stat"><b>21°</b><span><b>fine</b></span></div>
      <ol>Boats:<li>Skerry</li><li>Lunna</li></ol>
      <div>Sea <span class="mt-chip">calm</span> today,<br>
        <b>little</b> wind</div>
      <div class="mt-bar" data-pct="62"></div>
      <p>Rain <span class="mt-bar"></span>, see <a href="https://weather.example">the forecast</a></p>
    </div>`);

  // The first bold text is directly in the "mt-stat" and becomes a figure. The second is inside a
  // span, so it keeps the base size of 14.
  expect(sizeOf('21°')).toBe(28);
  expect(sizeOf('fine')).toBe(14);
  // This text is in the list but in none of its items, so it isn't drawn.
  expect(screen.queryByText(/Boats/)).toBeNull();
  expect(screen.getByText('2.')).toBeOnTheScreen();
  // The pill is between two texts, neither of which contains the line breaks of the markup.
  for (const text of ['Sea', 'calm', 'today,\nlittle wind']) {
    // The default normalizer trims and collapses white space, which would hide a stray line break.
    expect(screen.getByText(text, { normalizer: (written) => written })).toBeOnTheScreen();
  }
  expect(screen.getAllByRole('progressbar')[0]).toHaveAccessibilityValue({ min: 0, max: 100, now: 62 });

  fireEvent.press(screen.getByText('the forecast'));
  expect(openLink).toHaveBeenCalledWith('https://weather.example');
});

test('while a card is arriving, incomplete tags and characters are hidden', async () => {
  await show('<div class="mt-card">Tom &am', true);
  // The query matches whole texts, so a leftover "&am" would make it fail.
  expect(await screen.findByText('Tom')).toBeOnTheScreen();
});

test('an invalid card takes no space, and isn’t shown as code either', async () => {
  await show('Just words.');
  // Waiting for the paragraph behind the card proves that the reply is drawn before the absence of
  // the card's words is checked.
  expect(await screen.findByText('After.')).toBeOnTheScreen();
  expect(screen.queryByText(/Just words/)).toBeNull();
});
