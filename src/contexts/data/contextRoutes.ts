import { router } from 'expo-router';
import type { ContextId } from '@/services/ids';

// Ids may come from external links. As parameters, they can't lead to another screen.

export const openOwnContext = (id: ContextId, tab?: 'documents') =>
  router.push({ pathname: '/project/[id]', params: { id, tab } });

export const openCommunityContext = (id: ContextId) =>
  router.push({ pathname: '/context/[id]', params: { id } });

export const openBrandKit = (id: ContextId) =>
  router.push({ pathname: '/context/[id]/brand-kit', params: { id } });
