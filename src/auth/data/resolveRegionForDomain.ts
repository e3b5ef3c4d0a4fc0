import { callApi } from '@/services/callApi';
import { asRecord } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { DEFAULT_REGION_ID, isRegionId, type RegionId } from '@/services/session/regions';
import { settings } from '@/services/settings';

const TIMEOUT_MS = 4000;

/** Returns the region that stores an organisation's accounts. Accepts its domain or an email address there. */
export async function resolveRegionForDomain(domainOrAddress: string): Promise<RegionId> {
  const domain = domainOrAddress.trim().toLowerCase().split('@').at(-1);
  if (!domain) return DEFAULT_REGION_ID;
  const response = await queryDirectory(domain).catch(() => undefined);
  if (isRegionId(response)) return response;
  return knownRegions().get(domain) ?? DEFAULT_REGION_ID;
}

const queryDirectory = (domain: string) =>
  callApi(apiPath`resolve-region`, {
    query: { domain },
    headers: { Accept: 'application/json' },
    accessToken: null,
    deadlineMs: TIMEOUT_MS,
    parse: (response) => asRecord(response).regionId,
  });

/** Used if the directory returns no region. Reads a setting like "harbour.example=in, other.example=sg". */
function knownRegions() {
  const rows = settings.organisationRegions.split(',').map((row) => row.trim().split('='));
  return new Map(rows.flatMap(([domain = '', id]) => (isRegionId(id) ? [[domain, id]] : [])));
}
