/*
 * Provides Nepali text for choosing, drafting and reviewing skills in the composer. A draft has to
 * be saved before the assistant can use it, as notInUse explains.
 */
import type { getComposerSkillsCopy } from '@/chat/composer/skills/composerSkills.copy';
import type { Translation } from '@/i18n/copy';

export default {
  title: 'स्किल',
  // The number is an upper limit, not the current selection.
  hint: (count) => `अर्को सन्देशका लागि बढीमा ${count} वटा छान्नुहोस्। पठाएपछि यी हट्छन्।`,
  empty: 'अहिलेसम्म कुनै स्किल सेभ गरिएको छैन। तल बनाउनुहोस् — सहायकले तपाईंको विवरणबाट लेखिदिन्छ।',
  create: 'स्किल बनाउनुहोस्',
  createHint: 'बारम्बार गर्ने काम बताउनुहोस्, सहायकले लेखिदिन्छ',
  // Here the number is how many are chosen.
  armed: (count) => `${count} छानिएको`,
  waiting: 'तपाईंको निर्णय बाँकी',
  save: 'स्किल सेभ गर्नुहोस्',
  discard: 'हटाउनुहोस्',
  saveFailed: 'स्किल सेभ गर्न सकिएन',
  discardFailed: 'स्किल हटाउन सकिएन',
  review: 'जाँच्नुहोस्',
  notInUse: 'अझै प्रयोगमा छैन — सेभ नगरेसम्म सहायकले यसलाई चलाउन सक्दैन।',
  // Tells the user that the named skill keeps working as before until the revision is saved.
  revises: (name) => `यसले ${name} लाई बदल्छ। यो सेभ नगरेसम्म त्यो पहिलेझैँ चलिरहन्छ।`,
  draftBadge: 'मस्यौदा',
  editBadge: 'परिमार्जन',
  back: 'पछाडि',
} satisfies Translation<typeof getComposerSkillsCopy>;
