/*
 * Checks how edits of colours and font faces look once they are turned into JSON, with removals as
 * the main case.
 */
import { type BrandColors, readBrandKit } from './brandKitRecord';
import { type ColorTarget, withColor, withFace } from './sectionEdits';

/**
 * JSON drops members that are undefined, so a removed colour or face must be absent here, not just
 * empty.
 */
const asSent = (section: object) => JSON.parse(JSON.stringify(section));

test.each<[BrandColors, ColorTarget, string | undefined, BrandColors]>([
  [{ semantic: { info: '#111' } }, { kind: 'semantic', key: 'info' }, undefined, {}],
  [{ chart: ['#111'] }, { kind: 'chart', index: 0 }, undefined, {}],
  [{ chart: ['#111', '#222', '#333'] }, { kind: 'chart', index: 1 }, undefined, { chart: ['#111', '#333'] }],
  [{ chart: ['#111'] }, { kind: 'chart', index: 1 }, '#222', { chart: ['#111', '#222'] }],
])('%j with %j set to %s is saved as %j', (colors, target, color, saved) =>
  expect(asSent(withColor(colors, target, color))).toEqual(saved),
);

test('an empty face is removed, and members of other clients stay', () => {
  // The heading has nothing but a weight, so clearing that weight must remove the whole role.
  const { typography } = readBrandKit({
    typography: { heading: { weight: '700' }, body: { scale: 'compact' }, caption: { family: 'Lato' } },
  });
  expect(asSent(withFace(typography, 'heading', { weight: undefined }))).toEqual({
    body: { scale: 'compact' },
    caption: { family: 'Lato' },
  });
});
