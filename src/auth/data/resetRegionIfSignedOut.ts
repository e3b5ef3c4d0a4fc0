import { DEFAULT_REGION_ID } from '@/services/session/regions';
import { setActiveRegion, supabase } from '@/services/session/supabase';

/** Single sign-on switches to the region of the organisation. If it fails, this switches back to the default region. */
export async function resetRegionIfSignedOut() {
  const { data } = await supabase.auth.getSession();
  if (!data.session) await setActiveRegion(DEFAULT_REGION_ID);
}
