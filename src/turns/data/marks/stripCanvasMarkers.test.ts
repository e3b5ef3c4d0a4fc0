/*
 * Checks which canvas markers disappear together with their content, which lose only their tags,
 * and which stay, and that many incomplete markers take little time.
 */
import { cpuTime } from '@/testing/cpuTime';
import { stripCanvasMarkers } from './stripCanvasMarkers';

// A fenced update disappears with its fence, but a fenced rewrite keeps both fence and text. A
// context reaches to its last closing marker, even if its content mentions that marker.
test.each([
  ['Intro [CANVAS_PATCH]\n@@ -1 +1 @@\n-a', 'Intro '],
  ['A[CANVAS_REWRITE file=app]x[/CANVAS_REWRITE]B[CANVAS_UPDATE]y[/CANVAS_UPDATE]C', 'ABC'],
  ['Make it blue [CANVAS_CONTEXT]<p>[1]</p>[/CANVAS_CONTEXT]', 'Make it blue '],
  ['Go [CANVAS_CONTEXT]Use [CANVAS_PATCH] for code.[/CANVAS_CONTEXT]', 'Go '],
  ['Go [CANVAS_CONTEXT]A [CANVAS_CONTEXT] ends with [/CANVAS_CONTEXT].[/CANVAS_CONTEXT]', 'Go '],
  ['Done:\n```\n[CANVAS_UPDATE]\nx\n[/CANVAS_UPDATE]\n```\nBye', 'Done:\n\nBye'],
  ['It says:\n```md\n[CANVAS_REWRITE]\nx\n[/CANVAS_REWRITE]\n```\nBye', 'It says:\n```md\nx\n```\nBye'],
  ['[CANVAS_CONTEXT] without an end stays', '[CANVAS_CONTEXT] without an end stays'],
  ['X [canvas_open type=html]body[/Canvas_Open ] Y', 'X body Y'],
  ['Done[CANVAS_PATCH:note] [CANVAS_SUMMARY:done]', 'Done [CANVAS_SUMMARY:done]'],
])('%j reads %j', (text, shown) => {
  expect(stripCanvasMarkers(text)).toBe(shown);
});

test('many markers without an end are handled quickly', () => {
  // The only "]" comes first, so the searches stop after one character. Otherwise each of the
  // 50,000 openings would look through the rest of the text for its bracket.
  const text = `]${'[CANVAS_PATCH '.repeat(50_000)}`;
  expect(cpuTime(() => expect(stripCanvasMarkers(text)).toBe(text))).toBeLessThan(500);
});
