/*
 * Bengali wording for the media gallery: tabs, origins, storage states, asset descriptions,
 * lightbox and deletion. The library's own name comes from MEDIA_LIBRARY_NAMES and is spliced into
 * the alt texts, the updating status and the delete question, so a rename there reaches them too.
 */
import type { Translation } from '@/i18n/copy';
import { MEDIA_LIBRARY_NAMES } from '@/i18n/featureNames';
import type { getGalleryCopy } from '@/library/gallery.copy';

/**
 * Read once when the module loads. The alt texts join "ের" straight onto it, and that ending
 * begins with a dependent vowel sign, so the name has to end in a consonant letter to read
 * properly.
 */
const name = MEDIA_LIBRARY_NAMES.bn;

export default {
  tabs: {
    all: 'সব',
    image: 'ছবি',
    video: 'ভিডিও',
    audio: 'অডিও',
    file: 'ফাইল',
    artifact: 'অ্যাসেট',
  },
  origin: {
    uploaded: 'আপলোড করা',
    aiGenerated: 'AI-এর তৈরি',
  },
  empty: {
    title: 'এখনও কোনো আইটেম নেই',
  },
  storage: {
    normal: 'অ্যাকাউন্টের স্টোরেজ',
    near: 'স্টোরেজ প্রায় ভর্তি',
    full: 'স্টোরেজ ভর্তি',
  },
  asset: {
    untitled: 'নামহীন আইটেম',
    itemUntitled: 'আইটেম',
    imageAlt: `${name}ের ছবি`,
    documentPreviewAlt: `${name}ের ফাইল`,
    video: 'ভিডিও',
    artifact: 'আর্টিফ্যাক্ট',
    songCover: 'গানের কভার',
  },
  kinds: {
    audio: 'অডিও',
    video: 'ভিডিও',
  },
  status: {
    updating: `${name} আপডেট হচ্ছে`,
  },
  actions: {
    cancel: 'বাতিল করুন',
  },
  lightbox: {
    previous: 'আগেরটি',
    next: 'পরেরটি',
    close: 'বন্ধ করুন',
    addToChat: 'চ্যাটে যোগ করুন',
    download: 'ডাউনলোড',
    copyUrl: 'URL কপি করুন',
    delete: 'মুছুন',
    name: 'নাম',
    save: 'সেভ করুন',
    type: 'ধরন',
    source: 'উৎস',
    size: 'সাইজ',
    created: 'তৈরির তারিখ',
    dimensions: 'মাপ',
    prompt: 'প্রম্পট',
    unknown: 'অজানা',
  },
  confirmDelete: `এই আইটেমটি ${name} থেকে মুছবেন? এটি আর ফেরানো যাবে না।`,
} satisfies Translation<typeof getGalleryCopy>;
