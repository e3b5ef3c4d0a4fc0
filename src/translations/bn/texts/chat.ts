/*
 * Bengali chat messages, keyed by English text. The Hindi table is imported as a type only, so it
 * sets the required keys without being loaded at run time.
 */
import type hindi from '@/translations/hi/texts/chat';

/**
 * A key missing here, or one the Hindi table lacks, is a type error, so add or rename keys in both
 * languages together.
 */
const texts: Record<keyof typeof hindi, string> = {
  Attachment: 'সংযুক্ত ফাইল',
  'Please review the attached files.': 'অনুগ্রহ করে সংযুক্ত ফাইলগুলো দেখুন।',
  "I'll choose": 'আমিই বেছে নেব',
  'The turn could not finish.': 'কাজটি শেষ করা যায়নি।',
  "That didn't go through. Please try again.": 'পাঠানো যায়নি। অনুগ্রহ করে আবার চেষ্টা করুন।',
  "Couldn't reach the server.": 'সার্ভারের সঙ্গে যোগাযোগ করা যায়নি।',
  'New Chat': 'নতুন চ্যাট',
  'Failed to create chat': 'চ্যাট তৈরি করা যায়নি।',
  Unknown: 'অজানা',
  'Something went wrong. Please try again or switch to a different model.':
    'কিছু একটা সমস্যা হয়েছে। অনুগ্রহ করে আবার চেষ্টা করুন বা অন্য কোনো মডেল বেছে নিন।',
};

export default texts;
