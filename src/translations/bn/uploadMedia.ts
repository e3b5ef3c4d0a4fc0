/*
 * Holds the Bengali messages for failed uploads and failed requests. The upload group pairs most
 * problems with a title and a message, and the api group has one sentence per kind of refusal.
 * Single-brace placeholders in the upload messages stand for the size limit, the file and the
 * accepted formats.
 */
import type { UploadMediaCopy } from '@/i18n/uploadMedia.copy';

/**
 * {file} touches the word before it and stands ahead of the closing punctuation, so its
 * replacement must bring its own leading space: " (a.svg)" gives "…হতে হবে (a.svg)।". {maximum} is
 * followed by a written MB, so it takes a bare number, such as 5 for "5 MB". These placeholders
 * have single braces, unlike the double ones in the sentence-keyed tables, and their names must
 * stay as spelled. The incomplete message says the file arrived but its confirmation link did not,
 * which differs from a failed upload. The type annotation checks both groups against the shared
 * copy type.
 */
const texts: UploadMediaCopy = {
  upload: {
    signInExpiredTitle: 'সাইন ইনের মেয়াদ শেষ',
    signInExpiredMessage: 'ফাইল আপলোড করতে অনুগ্রহ করে আবার সাইন ইন করুন।',
    rateLimitedTitle: 'অনেক বেশি আপলোড হয়েছে',
    rateLimitedMessage: 'কয়েক সেকেন্ড অপেক্ষা করে আবার চেষ্টা করুন।',
    svgTooLargeTitle: 'SVG খুব বড়',
    svgTooLargeMessage: 'SVG ফাইল {maximum} MB-এর চেয়ে ছোট হতে হবে{file}।',
    tooLargeTitle: 'ফাইলটি খুব বড়',
    tooLargeMessage: 'ফাইল সর্বোচ্চ {maximum} MB হতে পারে{file}। আগে কমপ্রেস করে বা ছেঁটে ছোট করে নিন।',
    unsupportedTitle: 'এই ধরনের ফাইল চলে না',
    unsupportedMessage: 'আমরা এখনও এই ফরম্যাটের ফাইল নিই না{file}। {formats} দিয়ে চেষ্টা করুন।',
    heicMessage: 'HEIC ছবি এখানে পড়া যায় না। একটি JPG বা PNG বেছে নিন।',
    svgUnreadableTitle: 'SVG পড়া যায়নি',
    invalidSvgMessage:
      'ফাইলটি দেখতে SVG-র মতো, কিন্তু ভেতরের বিষয়বস্তু ঠিক নেই{file}। আবার এক্সপোর্ট করুন বা PNG ব্যবহার করুন।',
    unreadableSvgMessage: 'আমরা SVG-টি খুলতে পারিনি{file}। আবার এক্সপোর্ট করুন বা PNG ব্যবহার করুন।',
    corruptedTitle: 'ফাইলটি নষ্ট মনে হচ্ছে',
    corruptedMessage: 'ফাইলের বিষয়বস্তু তার এক্সটেনশনের সঙ্গে মেলে না{file}। আবার এক্সপোর্ট বা সেভ করুন।',
    incompleteTitle: 'আপলোড অসম্পূর্ণ',
    incompleteMessage: 'ফাইলটি আমরা পেয়েছি, কিন্তু নিশ্চিতকরণের লিংক আসেনি। অনুগ্রহ করে আবার চেষ্টা করুন।',
    changedTitle: 'এই ফাইলটি বদলে গেছে',
    changedMessage: 'এটি আবার যোগ করুন{file}।',
    noConnectionTitle: 'ইন্টারনেট সংযোগ নেই',
    noConnectionMessage: 'আপনার ইন্টারনেট সংযোগ দেখে আবার চেষ্টা করুন।',
    failedTitle: 'আপলোড হয়নি',
    serverFailureMessage: 'আমাদের দিকে একটা সমস্যা হয়েছে। অনুগ্রহ করে একটু পরে আবার চেষ্টা করুন।',
    retryMessage: 'অনুগ্রহ করে আবার চেষ্টা করুন। বারবার এমন হলে অ্যাপটি আবার চালু করুন।',
  },
  api: {
    sessionExpired: 'আপনার সেশনের মেয়াদ শেষ। অনুগ্রহ করে আবার সাইন ইন করুন।',
    permissionDenied: 'এই কাজটি করার অনুমতি আপনার নেই। আপনার প্রতিষ্ঠান সম্প্রতি নীতি বদলে থাকলে অ্যাডমিনকে জিজ্ঞেস করুন।',
    rateLimited: 'অনেক বেশি অনুরোধ পাঠানো হয়েছে। একটু অপেক্ষা করে আবার চেষ্টা করুন।',
    serverFailure: 'আমাদের দিকে একটা সমস্যা হয়েছে। অনুগ্রহ করে আবার চেষ্টা করুন।',
    requestFailed: 'অনুরোধটি সম্পূর্ণ করা যায়নি। অনুগ্রহ করে আবার চেষ্টা করুন।',
    enterprisePolicyBlocked: 'আপনার প্রতিষ্ঠানের নীতি অনুযায়ী এই কাজটি করা যায় না।',
    ssoRequired: 'আপনার প্রতিষ্ঠানে সিঙ্গেল সাইন-অন বাধ্যতামূলক। অনুগ্রহ করে SSO দিয়ে আবার সাইন ইন করুন।',
    publicSharingBlocked: 'আপনার প্রতিষ্ঠান সবার জন্য শেয়ার করার অনুমতি দেয় না।',
    unlistedSharingBlocked: 'আপনার প্রতিষ্ঠান তালিকায় না থাকা লিংক শেয়ার করার অনুমতি দেয় না।',
    tenantRateLimited: 'আপনার প্রতিষ্ঠানের অনুরোধের সীমা শেষ হয়েছে। অনুগ্রহ করে পরে আবার চেষ্টা করুন।',
  },
};

export default texts;
