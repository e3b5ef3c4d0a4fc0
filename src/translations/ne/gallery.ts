/*
 * Provides Nepali wording for browsing media: tabs, storage states, alt texts, a lightbox and a
 * delete confirmation. The library's own name comes from MEDIA_LIBRARY_NAMES and is woven into
 * several strings, so those follow the shared constant.
 */
import type { Translation } from '@/i18n/copy';
import { MEDIA_LIBRARY_NAMES } from '@/i18n/featureNames';
import type { getGalleryCopy } from '@/library/gallery.copy';

/**
 * Read once when the module loads, before the object below builds its template strings; the
 * results are ordinary strings, not functions.
 */
const name = MEDIA_LIBRARY_NAMES.ne;

/**
 * The postpositions को and बाट attach straight to the library name, so no space belongs between
 * ${name} and either of them.
 */
export default {
  tabs: {
    all: 'सबै',
    image: 'तस्बिरहरू',
    video: 'भिडियोहरू',
    audio: 'अडियो',
    file: 'फाइलहरू',
    artifact: 'एसेट',
  },
  origin: {
    uploaded: 'अपलोड गरिएको',
    aiGenerated: 'AI ले बनाएको',
  },
  empty: {
    title: 'अहिलेसम्म कुनै सामग्री छैन',
  },
  storage: {
    normal: 'खाताको भण्डारण',
    near: 'भण्डारण लगभग भरियो',
    full: 'भण्डारण भरियो',
  },
  asset: {
    untitled: 'नाम नभएको सामग्री',
    itemUntitled: 'सामग्री',
    imageAlt: `${name}को तस्बिर`,
    documentPreviewAlt: `${name}को फाइल`,
    video: 'भिडियो',
    artifact: 'आर्टिफ्याक्ट',
    songCover: 'गीतको कभर',
  },
  kinds: {
    audio: 'अडियो',
    video: 'भिडियो',
  },
  status: {
    updating: `${name} अपडेट हुँदै छ`,
  },
  actions: {
    cancel: 'रद्द गर्नुहोस्',
  },
  lightbox: {
    previous: 'अघिल्लो',
    next: 'अर्को',
    close: 'बन्द गर्नुहोस्',
    addToChat: 'च्याटमा थप्नुहोस्',
    download: 'डाउनलोड',
    copyUrl: 'URL कपी',
    delete: 'मेटाउनुहोस्',
    name: 'नाम',
    save: 'सेभ',
    type: 'प्रकार',
    source: 'स्रोत',
    size: 'साइज',
    created: 'बनेको मिति',
    dimensions: 'नाप',
    prompt: 'प्रम्प्ट',
    unknown: 'अज्ञात',
  },
  confirmDelete: `यो सामग्री ${name}बाट मेटाउने? यसलाई फर्काउन सकिँदैन।`,
} satisfies Translation<typeof getGalleryCopy>;
