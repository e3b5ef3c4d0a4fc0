import { REGIONS, type Region } from '../../core/accounts';
import { readFields, readText } from '../../core/read';
import type { Area } from '../../core/service';

/** The organisations of the demonstration. Whoever has an address there signs in through them. */
export const organisations: { domain: string; name: string; region: Region }[] = [
  { domain: 'harbour.test', name: 'Harbour & Hale', region: 'sg' },
  { domain: 'saffron.test', name: 'Saffron Mills', region: 'in' },
];

export const findOrganisation = (address: string) =>
  organisations.find(({ domain }) => domain === address.toLowerCase().split('@').at(-1));

/** Where an organisation's users live, and whether they must use its single sign-on. */
const organisationArea: Area = (app) => {
  app.get<{ Querystring: { domain?: string } }>('/api/resolve-region', async (request) => ({
    regionId: findOrganisation(request.query.domain ?? '')?.region ?? REGIONS[0],
  }));

  app.post('/api/auth/check-sso', async (request) => ({
    enforce_sso: !!findOrganisation(readText(readFields(request.body).email)),
  }));
};

export default organisationArea;
