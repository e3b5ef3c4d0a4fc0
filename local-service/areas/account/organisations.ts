// Sample organisations, and the routes by which the app finds out how their members sign in.

import { REGIONS, type Region } from '../../core/accounts';
import { type Fields, readFields, readText } from '../../core/read';
import { type Area, oncePerService } from '../../core/service';

/** Users with an email address in one of these domains sign in through their organisation (single sign-on). */
export const organisations: { domain: string; name: string; region: Region; policies: Fields[] }[] = [
  {
    domain: 'harbour.test',
    name: 'Harbour & Hale',
    region: 'sg',
    policies: [
      {
        policy_type: 'model_access',
        policy_key: 'model_blocklist',
        policy_value: { models: ['halden/summit-3', 'kingfisher/quill-1.5', 'umbra/reel-cinema'] },
      },
    ],
  },
  {
    domain: 'saffron.test',
    name: 'Saffron Mills',
    region: 'in',
    policies: [
      { policy_type: 'feature_gate', policy_key: 'video_generation', policy_value: { enabled: false } },
    ],
  },
];

/** The organisation of each member, by user id. */
export const memberships = oncePerService(() => new Map<string, Fields>());

/** The id and the default name of the organisation of users with the test option `enterprise`. */
export const SAMPLE_ENTERPRISE = 'Harbour & Hale';

/** Accepts an email address, or just its domain. */
export const findOrganisation = (address: string) =>
  organisations.find(({ domain }) => domain === address.toLowerCase().split('@').at(-1));

/** True for "asha@saffron.test" and "video_generation", for example. */
export const forbidsFeature = (address: string, feature: string) =>
  findOrganisation(address)?.policies.some(
    ({ policy_key, policy_value }) => policy_key === feature && readFields(policy_value).enabled === false,
  ) ?? false;

const organisationArea: Area = (app) => {
  app.get<{ Querystring: { domain?: string } }>('/api/resolve-region', async (request) => ({
    regionId: findOrganisation(request.query.domain ?? '')?.region ?? REGIONS[0],
  }));

  app.post('/api/auth/check-sso', async (request) => ({
    enforce_sso: !!findOrganisation(readText(readFields(request.body).email)),
  }));
};

export default organisationArea;
