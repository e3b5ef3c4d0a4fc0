import { router } from 'expo-router';

// Ids come from outside links too: as parameters they can't lead to another screen.

export const openOwnContext = (id: string, tab?: 'documents') =>
  router.push({ pathname: '/project/[id]', params: { id, tab } });

export const openCommunityContext = (id: string) =>
  router.push({ pathname: '/context/[id]', params: { id } });

export const openBrandKit = (id: string) =>
  router.push({ pathname: '/context/[id]/brand-kit', params: { id } });
