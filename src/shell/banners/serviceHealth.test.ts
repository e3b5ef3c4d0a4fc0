/*
 * Checks when the health banner is visible and how its texts count features, using plain values
 * without a network or rendering.
 */
import { getMediaSystemCopy } from '@/media/mediaSystem.copy';
import { healthSubtitle, healthTitle } from './healthTexts';
import { type AffectedFeature, healthSignature, isHealthBannerVisible } from './serviceHealth';

const copy = getMediaSystemCopy('en').serviceHealth;
const voiceDown: AffectedFeature = { feature: 'voice', status: 'outage' };
const searchSlow: AffectedFeature = { feature: 'search', status: 'degraded' };
/**
 * On its own, this state shows no banner. The tests override single fields of it.
 */
const healthy = { affectedFeatures: [], failureCount: 0, hasEverSucceeded: true };

test('a dismissed banner stays hidden until something changes', () => {
  // Sorting makes this "search:degraded|voice:outage". The reversed list gives the same text and
  // stays hidden, while a changed status or a missing feature gives another one.
  const dismissed = healthSignature([voiceDown, searchSlow]);
  const isVisible = (affectedFeatures: AffectedFeature[]) =>
    isHealthBannerVisible({ ...healthy, affectedFeatures }, dismissed);

  expect(isVisible([searchSlow, voiceDown])).toBe(false);
  expect(isVisible([voiceDown, { ...searchSlow, status: 'outage' }])).toBe(true);
  expect(isVisible([voiceDown])).toBe(true);
});

// The third failure reaches the threshold, but failures count only once a request has succeeded.
test.each([
  ['two failures', { failureCount: 2 }, false],
  ['three failures', { failureCount: 3 }, true],
  ['a service that was never reached', { failureCount: 3, hasEverSucceeded: false }, false],
])('whether failed checks show the banner: %s', (_, change, visible) => {
  expect(isHealthBannerVisible({ ...healthy, ...change }, null)).toBe(visible);
});

test('the texts count the features that are down or slow', () => {
  expect(healthTitle([], copy)).toBe('Some features may be experiencing issues');
  expect(healthTitle([voiceDown, searchSlow], copy)).toBe('2 features affected');
  // The copy of `searchSlow` under another feature name makes the second degraded entry.
  expect(healthSubtitle([voiceDown, searchSlow, { ...searchSlow, feature: 'media' }], copy)).toBe(
    '1 down, 2 degraded',
  );
  // The part for outages has a count of 0 and is dropped, along with its comma.
  expect(healthSubtitle([searchSlow], copy)).toBe('1 degraded');
});
