/*
 * Opens the screen with a project's files on top of the current one.
 */
import { router } from 'expo-router';
import type { LibraryProjectId } from '@/services/ids';

export const openProjectFiles = (params: { projectId: LibraryProjectId; title?: string; open?: 'entry' }) =>
  router.push({ pathname: '/project-files', params });
