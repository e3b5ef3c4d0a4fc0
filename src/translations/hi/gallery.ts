/*
 * Hindi text for the media library: tabs, storage states, item details and deletion. The library's
 * own name comes from a shared constant and is built into several strings, so renaming the feature
 * there updates them together. Those strings are computed once at module load and do not react to
 * later changes.
 */
import type { Translation } from '@/i18n/copy';
import { MEDIA_LIBRARY_NAMES } from '@/i18n/featureNames';
import type { getGalleryCopy } from '@/library/gallery.copy';

/**
 * Read at run time, so this import cannot become type-only like its neighbours.
 */
const name = MEDIA_LIBRARY_NAMES.hi;

/**
 * The artifact key is worded differently as a tab and as an asset, so check which group is
 * displayed before editing. The name property under lightbox is a field label and has no link to
 * the name constant.
 */
export default {
  tabs: {
    all: 'सभी',
    image: 'इमेज',
    video: 'वीडियो',
    audio: 'ऑडियो',
    file: 'फ़ाइलें',
    artifact: 'एसेट',
  },
  origin: {
    uploaded: 'अपलोड किया',
    aiGenerated: 'AI से बना',
  },
  empty: {
    title: 'अभी कोई आइटम नहीं',
  },
  storage: {
    normal: 'खाते का स्टोरेज',
    near: 'स्टोरेज लगभग भर गया',
    full: 'स्टोरेज भर गया',
  },
  asset: {
    untitled: 'बिना नाम का आइटम',
    itemUntitled: 'आइटम',
    imageAlt: `${name} की इमेज`,
    documentPreviewAlt: `${name} की फ़ाइल`,
    video: 'वीडियो',
    artifact: 'आर्टिफ़ैक्ट',
    songCover: 'गाने का कवर',
  },
  kinds: {
    audio: 'ऑडियो',
    video: 'वीडियो',
  },
  status: {
    updating: `${name} अपडेट हो रहा है`,
  },
  actions: {
    cancel: 'रद्द करें',
  },
  lightbox: {
    previous: 'पिछला',
    next: 'अगला',
    close: 'बंद करें',
    addToChat: 'चैट में जोड़ें',
    download: 'डाउनलोड करें',
    copyUrl: 'URL कॉपी करें',
    delete: 'मिटाएँ',
    name: 'नाम',
    save: 'सेव करें',
    type: 'प्रकार',
    source: 'स्रोत',
    size: 'साइज़',
    created: 'बनाया गया',
    dimensions: 'माप',
    prompt: 'प्रॉम्प्ट',
    unknown: 'अज्ञात',
  },
  confirmDelete: `इस आइटम को ${name} से मिटाएँ? इसे वापस नहीं लाया जा सकेगा।`,
} satisfies Translation<typeof getGalleryCopy>;
