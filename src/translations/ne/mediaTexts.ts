/*
 * Gives Nepali messages for images and videos that fail to load, with retry labels.
 */
import type { Translation } from '@/i18n/copy';
import type { mediaTexts } from '@/media/mediaTexts.copy';

/**
 * Some keys contain a curly apostrophe or a long dash, which must match the English text exactly.
 */
export default {
  'Cover art': 'आवरण चित्र',
  'Image didn’t load': 'तस्बिर लोड भएन',
  'Video didn’t load': 'भिडियो लोड भएन',
  'The signed link may have expired. Retrying re-signs it — the file itself is still on the server.':
    'लिङ्कको म्याद सकिएको हुन सक्छ। फेरि प्रयास गर्दा नयाँ लिङ्क बन्छ — फाइल भने सर्भरमै सुरक्षित छ।',
  Retry: 'फेरि प्रयास गर्नुहोस्',
  'Retry loading image': 'तस्बिर फेरि लोड गर्नुहोस्',
  'Retry loading video': 'भिडियो फेरि लोड गर्नुहोस्',
} satisfies Translation<typeof mediaTexts>;
