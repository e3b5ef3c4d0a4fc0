/*
 * Supplies Nepali wording for messages and instruction templates about contexts, keyed by the
 * English sentence itself. The imports are type-only and vanish at compile time, so the module
 * exports plain data.
 */
import type { contextTexts } from '@/contexts/contextTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * {{p0}} must survive translation unchanged, because it marks where the instruction text goes.
 */
export default {
  'Failed to publish project': 'सन्दर्भ प्रकाशित गर्न सकिएन',
  'Failed to reprocess document': 'कागजात फेरि प्रशोधन गर्न सकिएन',
  'Failed to delete context': 'सन्दर्भ मेटाउन सकिएन',
  'Failed to save output to context': 'जवाफ सन्दर्भमा सेभ गर्न सकिएन',
  'Failed to add chat to context': 'च्याट सन्दर्भमा थप्न सकिएन',
  TEMPLATES: 'टेम्प्लेटहरू',
  'Define abbreviations': 'छोटकरीको अर्थ',
  'Units & currency': 'एकाइ र मुद्रा',
  'Tone & audience': 'लवज र पाठक',
  'Report every price in USD.': 'हरेक मूल्य USD मा बताउनुहोस्।',
  'Write for a technical audience; keep sentences short.': 'प्राविधिक पाठकका लागि लेख्नुहोस्; वाक्य छोटा राख्नुहोस्।',
  'Add instruction: {{p0}}': 'निर्देशन थप्नुहोस्: {{p0}}',
} satisfies Translation<typeof contextTexts>;
