import { DEFAULT_REGION_ID } from '@/services/session/regions';
import { setActiveRegion, supabase } from '@/services/session/supabase';

/** Only a session keeps an organisation's region: everybody else signs in in the default one. */
export async function leaveRegionWithoutSession() {
  const { data } = await supabase.auth.getSession();
  if (!data.session) await setActiveRegion(DEFAULT_REGION_ID);
}
