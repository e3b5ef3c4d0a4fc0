/*
 * Opens a cited source, preferring the app's own screen to the web link; without either, nothing
 * happens.
 */
import { router } from 'expo-router';
import type { CitationRecord } from '@/chat/messages/data/citations';
import { openLink } from '@/services/links/links';
import { sourcePage } from './sourcePage';

export function openCitation(citation: CitationRecord) {
  const page = sourcePage(citation);
  if (page) router.push(page);
  else if (citation.url) void openLink(citation.url);
}
