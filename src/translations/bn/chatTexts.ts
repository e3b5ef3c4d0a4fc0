/*
 * Translates general chat texts: message labels, source types, progress lines for generated media,
 * and errors. Each error says as much as is known, from an unreachable server to a reply that is
 * still being written.
 */
import type { chatTexts } from '@/i18n/chatTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Keys are the English texts themselves. Those containing an apostrophe use double quotes, and the
 * progress keys end in a single ellipsis character, so three typed dots would be a different key.
 */
export default {
  Attachment: 'সংযুক্ত ফাইল',
  'Please review the attached files.': 'অনুগ্রহ করে সংযুক্ত ফাইলগুলো দেখুন।',
  "I'll choose": 'আমিই বেছে নেব',
  'The turn could not finish.': 'কাজটি শেষ করা যায়নি।',
  'A reply is still being written in this chat. Wait until it is done, then send your message again.':
    'এই চ্যাটে এখনও একটি উত্তর লেখা হচ্ছে। সেটি শেষ হলে আপনার মেসেজটি আবার পাঠান।',
  "That didn't go through. Please try again.": 'পাঠানো যায়নি। অনুগ্রহ করে আবার চেষ্টা করুন।',
  "Couldn't reach the server.": 'সার্ভারের সঙ্গে যোগাযোগ করা যায়নি।',
  'New Chat': 'নতুন চ্যাট',
  'Failed to create chat': 'চ্যাট তৈরি করা যায়নি।',
  Unknown: 'অজানা',
  'Something went wrong. Please try again or switch to a different model.':
    'কিছু একটা সমস্যা হয়েছে। অনুগ্রহ করে আবার চেষ্টা করুন বা অন্য কোনো মডেল বেছে নিন।',
  'Generated image — open fullscreen': 'AI দিয়ে তৈরি ছবি — ফুল স্ক্রিনে খুলুন',
  'Copy message': 'মেসেজ কপি করুন',
  Queued: 'অপেক্ষায় আছে',
  'In context': 'বিবেচনায় নেওয়া হয়েছে',
  Source: 'উৎস',
  Document: 'ডকুমেন্ট',
  Meeting: 'মিটিং',
  'Your Documents': 'আপনার ডকুমেন্ট',
  'Generating image…': 'ছবি তৈরি হচ্ছে…',
  'Generating video…': 'ভিডিও তৈরি হচ্ছে…',
  'Generating music…': 'সংগীত তৈরি হচ্ছে…',
} satisfies Translation<typeof chatTexts>;
