/*
 * Bengali wording for the model picker: searching and filtering, model sections, attachment
 * warnings, favourite actions and the detail view. Functions insert a count, name or size as given
 * and do no number formatting, so digits appear in the form the caller passes. Use cases pair a
 * label with a description, while capabilities pair a label with a sentence on what a supporting
 * model can do. Capability names such as image_gen and function_calling use underscores and must
 * stay that way to match the copy type.
 */
import type { Translation } from '@/i18n/copy';
import type { getModelSelectorCopy } from '@/models/selector/modelSelector.copy';

export default {
  selector: {
    title: 'মডেল বেছে নিন',
    close: 'মডেলের তালিকা বন্ধ করুন',
    search: 'মডেল খুঁজুন…',
    // A count of 24 gives "24টি মডেলে খুঁজুন"; the locative ending sits on the noun, so it doesn't
    // depend on the number.
    searchAll: (count) => `${count}টি মডেলে খুঁজুন`,
    clearSearch: 'মডেলের খোঁজ মুছুন',
    noFilterResults: 'বেছে নেওয়া ফিল্টারের সঙ্গে কোনো মডেল মেলেনি',
    noMatches: 'আপনার ফিল্টারের সঙ্গে কোনো মডেল মেলেনি',
    noModels: 'কোনো মডেল পাওয়া যাচ্ছে না',
    info: 'তথ্য',
  },
  sections: {
    best: 'এই চ্যাটের জন্য সেরা',
    favorites: 'পছন্দের',
    recent: 'সম্প্রতি ব্যবহৃত',
    other: 'অন্যান্য',
  },
  categories: {
    chat: 'চ্যাট',
    image: 'ছবি',
    video: 'ভিডিও',
    audio: 'অডিও',
    music: 'সংগীত',
  },
  menus: {
    category: (name) => `মডেলের বিভাগ: ${name}`,
    modelCount: (count) => `${count}টি মডেল`,
    filters: 'সক্ষমতার ফিল্টার',
    // Extends the plain filters label with the number switched on: 2 gives "সক্ষমতার ফিল্টার, 2টি
    // চালু".
    activeFilters: (count) => `সক্ষমতার ফিল্টার, ${count}টি চালু`,
    noProviders: 'এই বিভাগে কোনো প্রোভাইডার নেই',
  },
  attachments: {
    unnamed: 'সংযুক্ত ফাইল',
    several: (count) => `${count}টি সংযুক্ত ফাইল`,
    // The count is of those that cannot read, not of attachments; "এটি" refers to a single
    // attachment.
    cannotReadIt: (count) => `${count}টি এটি পড়তে পারে না`,
    // Same kind of count, but "এগুলো" refers to several attachments, so the choice between the two
    // depends on how many are attached.
    cannotReadThem: (count) => `${count}টি এগুলো পড়তে পারে না`,
    cannotReadNote: 'সংযুক্ত ফাইল পড়তে পারে না — শুধু টেক্সট',
  },
  badges: {
    default: 'ডিফল্ট',
    active: 'চালু',
  },
  actions: {
    // The name comes first because Bengali puts the verb last.
    addFavorite: (name) => `${name} পছন্দের তালিকায় যোগ করুন`,
    removeFavorite: (name) => `${name} পছন্দের তালিকা থেকে সরান`,
    chooseModel: (name) => `${name} বেছে নিন`,
  },
  detail: {
    back: 'ফিরে যান',
    more: 'আরও',
    less: 'কম',
    bestFor: 'যে কাজে সেরা',
    capabilities: 'সক্ষমতা',
    technicalDetails: 'কারিগরি তথ্য',
    contextWindow: 'কনটেক্সট উইন্ডো',
    maxOutput: 'সর্বোচ্চ আউটপুট',
    inputTypes: 'ইনপুটের ধরন',
    outputTypes: 'আউটপুটের ধরন',
    // The size is inserted unchanged, so a value shortened to "128K" reads "128K টোকেন".
    tokenCount: (size) => `${size} টোকেন`,
    selectModel: (name) => `${name} বেছে নিন`,
    defaultModel: 'ডিফল্ট মডেল',
  },
  modalities: {
    text: 'টেক্সট',
    image: 'ছবি',
    audio: 'অডিও',
    video: 'ভিডিও',
    file: 'ফাইল',
  },
  useCases: {
    complexAnalysis: {
      label: 'জটিল বিশ্লেষণ',
      description: 'বহু ধাপের সমস্যা, গবেষণা ও গভীর ভাবনার কাজ',
    },
    imageUnderstanding: {
      label: 'ছবি বোঝা',
      description: 'ছবি, ডায়াগ্রাম, স্ক্রিনশট ও সচিত্র ডকুমেন্টের বিশ্লেষণ',
    },
    creativeImagery: {
      label: 'সৃজনশীল ছবি',
      description: 'শিল্পকর্ম, অলংকরণ ও ভিজ্যুয়াল কনসেপ্ট তৈরি',
    },
    research: {
      label: 'লাইভ গবেষণা',
      description: 'হালনাগাদ তথ্য ও চলতি ঘটনার খোঁজ',
    },
    longDocuments: {
      label: 'দীর্ঘ ডকুমেন্ট',
      description: 'দীর্ঘ ডকুমেন্ট, কোড রিভিউ ও গবেষণাপত্র পড়া',
    },
    coding: {
      label: 'কোডিং',
      description: 'কোড লেখা, ডিবাগ করা ও কারিগরি সমস্যার সমাধান',
    },
    generalChat: {
      label: 'সাধারণ আলাপ',
      description: 'রোজকার আলাপ ও ছোট প্রশ্ন',
    },
    writing: {
      label: 'লেখালেখি',
      description: 'সৃজনশীল লেখা, সম্পাদনা ও কনটেন্ট তৈরি',
    },
    toolUse: {
      label: 'টুলের সঙ্গে কাজ',
      description: 'ফাংশন চালানো, API ব্যবহার ও কাঠামোবদ্ধ কাজ',
    },
  },
  capabilityDetails: {
    vision: {
      label: 'ভিশন',
      supported: 'ছবি, স্ক্রিনশট, ডায়াগ্রাম ও ডকুমেন্ট বুঝে বিশ্লেষণ করতে পারে',
    },
    reasoning: {
      label: 'গভীর ভাবনা',
      supported: 'ধাপে ধাপে ভেবে জটিল সমস্যার সমাধান করে',
    },
    image_gen: {
      label: 'ছবি তৈরি',
      supported: 'বর্ণনা থেকে ছবি, শিল্পকর্ম ও ভিজ্যুয়াল তৈরি করতে পারে',
    },
    video_gen: {
      label: 'ভিডিও',
      supported: 'ভিডিও তৈরি করতে পারে',
    },
    audio_output: {
      label: 'অডিও',
      supported: 'অডিও আউটপুট — কথা বলে শোনাতে পারে',
    },
    web_search: {
      label: 'ওয়েবে খোঁজ',
      supported: 'ইন্টারনেট থেকে হালনাগাদ তথ্য আনতে পারে',
    },
    function_calling: {
      label: 'টুল ও ফাংশন',
      supported: 'বাইরের টুল ও API ব্যবহার এবং কাঠামোবদ্ধ কাজ করতে পারে',
    },
  },
} satisfies Translation<typeof getModelSelectorCopy>;
