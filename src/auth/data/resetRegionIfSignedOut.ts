import { DEFAULT_REGION_ID } from '@/services/session/regions';
import { setActiveRegion, supabase } from '@/services/session/supabase';

/** Switches back to the default region unless a user is signed in. Only they can stay in an organisation's region. */
export async function resetRegionIfSignedOut() {
  const { data } = await supabase.auth.getSession();
  if (!data.session) await setActiveRegion(DEFAULT_REGION_ID);
}
