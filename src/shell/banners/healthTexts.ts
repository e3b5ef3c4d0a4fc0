/*
 * Builds the title and the subtitle of the health card by filling counts into translated
 * templates.
 */
import { fillPlaceholders } from '@/i18n/copy';
import type { MediaSystemCopy } from '@/media/mediaSystem.copy';
import type { AffectedFeature } from './serviceHealth';

type HealthCopy = MediaSystemCopy['serviceHealth'];

export function healthTitle(features: AffectedFeature[], copy: HealthCopy) {
  // The banner also shows after repeated failed checks, when no feature is known to be affected. A
  // count of 0 would make no sense then.
  if (features.length === 0) return copy.someFeaturesMayHaveIssues;
  return fillPlaceholders(copy.featuresAffected, { count: features.length });
}

/** Returns a text such as "1 down, 2 degraded". A part with a count of 0 is left out. */
export function healthSubtitle(features: AffectedFeature[], copy: HealthCopy) {
  // The order here is the order in the text: outages come first.
  const parts = [
    { template: copy.down, count: features.filter(({ status }) => status === 'outage').length },
    { template: copy.degraded, count: features.filter(({ status }) => status === 'degraded').length },
  ];
  return parts
    .filter(({ count }) => count > 0)
    .map(({ template, count }) => fillPlaceholders(template, { count }))
    .join(', ');
}
