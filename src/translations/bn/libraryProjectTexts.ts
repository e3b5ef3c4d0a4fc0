/*
 * Bengali wording for project screens in the library: browsing, attaching to chats, renaming,
 * copying, previewing files and reporting failures. Entries are keyed by the English text, and the
 * type check ties them to libraryProjectTexts. Placeholders such as {{p0}} are plain text here;
 * nothing in this object substitutes them. The library's name is read from the shared table and
 * placed in the message about files too large to preview. Messages keep a failed action apart from
 * one whose outcome could not be confirmed, and rewording should preserve that, since the second
 * kind doesn't say that nothing changed.
 */
import type { Translation } from '@/i18n/copy';
import { MEDIA_LIBRARY_NAMES } from '@/i18n/featureNames';
import type { libraryProjectTexts } from '@/library/libraryProjectTexts.copy';

/**
 * Held in a constant so the download hint uses the same library name as the shared table. A space
 * and the separate word "থেকে" follow it there, so the name can end in any letter without breaking
 * the sentence.
 */
const name = MEDIA_LIBRARY_NAMES.bn;

/**
 * A key must equal the English text exactly, including the "…" and "⋯" characters and the dash in
 * "1–120". "Search projects and files" appears both with and without the ellipsis, and these are
 * two distinct keys. The singular and plural file counts have the same translation, because a
 * Bengali noun after the counter "টি" doesn't change: 1 gives "1টি ফাইল" and 4 gives "4টি ফাইল".
 * The name limit is written out in Bengali digits in the value, so a different limit has to be
 * changed in both key and value.
 */
export default {
  Projects: 'প্রজেক্ট',
  'See all': 'সব দেখুন',
  'See all projects': 'সব প্রজেক্ট দেখুন',
  'Saved assets': 'সেভ করা অ্যাসেট',
  'Show more': 'আরও দেখান',
  'Load more': 'আরও লোড করুন',
  Retry: 'আবার চেষ্টা করুন',
  Cancel: 'বাতিল করুন',
  'No matching projects': 'মেলে এমন কোনো প্রজেক্ট নেই',
  'Your projects will appear here': 'আপনার প্রজেক্ট এখানে দেখা যাবে',
  'Untitled project': 'নামহীন প্রজেক্ট',
  '{{p0}} file': '{{p0}}টি ফাইল',
  '{{p0}} files': '{{p0}}টি ফাইল',
  'Tap to preview files': 'ফাইল দেখতে ট্যাপ করুন',
  'Open project': 'প্রজেক্ট খুলুন',
  'Preview files': 'ফাইল দেখুন',
  'Visit site': 'সাইট দেখুন',
  Attach: 'যুক্ত করুন',
  Attached: 'যুক্ত আছে',
  'More options': 'আরও অপশন',
  'Open latest chat': 'সর্বশেষ চ্যাট খুলুন',
  'New chat with this project': 'এই প্রজেক্ট নিয়ে নতুন চ্যাট',
  'Edits stay shared with its other chats.': 'পরিবর্তন এর অন্য চ্যাটেও দেখা যাবে।',
  'Start a chat with this project': 'এই প্রজেক্ট নিয়ে চ্যাট শুরু করুন',
  Files: 'ফাইল',
  'Rename project': 'প্রজেক্টের নাম বদলান',
  'Project name': 'প্রজেক্টের নাম',
  'Save name': 'নাম সেভ করুন',
  'Make a copy': 'কপি তৈরি করুন',
  'Create an independent copy. Edits to either project stay separate.':
    'একটি আলাদা কপি তৈরি করুন। এক প্রজেক্টের পরিবর্তন অন্যটিতে যাবে না।',
  'Reload project': 'প্রজেক্ট আবার লোড করুন',
  'Copying…': 'কপি হচ্ছে…',
  'Retry copy': 'আবার কপি করুন',
  'Create copy': 'কপি বানান',
  'Attach a project': 'প্রজেক্ট যুক্ত করুন',
  'Search projects and files…': 'প্রজেক্ট ও ফাইল খুঁজুন…',
  'Search projects and files': 'প্রজেক্ট ও ফাইল খুঁজুন',
  'Pick a project to bring into this chat. Its files stay shared with its other chats.':
    'এই চ্যাটে আনতে একটি প্রজেক্ট বেছে নিন। এর ফাইল অন্য চ্যাটের সঙ্গেও শেয়ার থাকবে।',
  'Tap a project to open it. Use ⋯ for files, a new chat, renaming and more.':
    'প্রজেক্ট খুলতে তাতে ট্যাপ করুন। ফাইল, নতুন চ্যাট, নাম বদলানো ইত্যাদির জন্য ⋯ চাপুন।',
  'Projects in this chat': 'এই চ্যাটের প্রজেক্ট',
  'Attached to this chat': 'এই চ্যাটে যুক্ত',
  'New work uses the primary project unless you choose another. Detaching keeps its files.':
    'অন্যটি বেছে না নিলে নতুন কাজ প্রধান প্রজেক্টে হয়। আলাদা করলেও ফাইল থেকে যায়।',
  'Reload projects': 'প্রজেক্টগুলো আবার লোড করুন',
  'No projects attached yet.': 'এখনও কোনো প্রজেক্ট যুক্ত নেই।',
  Open: 'খুলুন',
  'Primary project': 'প্রধান প্রজেক্ট',
  'Make primary': 'প্রধান করুন',
  Detach: 'আলাদা করুন',
  'Project files': 'প্রজেক্টের ফাইল',
  'New chat': 'নতুন চ্যাট',
  'All files': 'সব ফাইল',
  'Search project files': 'প্রজেক্টের ফাইল খুঁজুন',
  'Search filenames or folders…': 'ফাইল বা ফোল্ডারের নাম খুঁজুন…',
  'Show source': 'সোর্স দেখান',
  'Show preview': 'প্রিভিউ দেখান',
  'Open file': 'ফাইল খুলুন',
  'No matching files.': 'মেলে এমন কোনো ফাইল নেই।',
  'No files yet.': 'এখনও কোনো ফাইল নেই।',
  'Please sign in again.': 'আবার সাইন ইন করুন।',
  'Projects could not be loaded. Please retry.': 'প্রজেক্ট লোড করা যায়নি। আবার চেষ্টা করুন।',
  'Attached projects could not be loaded. Please retry.': 'যুক্ত প্রজেক্ট লোড করা যায়নি। আবার চেষ্টা করুন।',
  'Project files could not be loaded. Please retry.': 'প্রজেক্টের ফাইল লোড করা যায়নি। আবার চেষ্টা করুন।',
  'This file could not be opened. Please retry.': 'এই ফাইল খোলা যায়নি। আবার চেষ্টা করুন।',
  'This file is too large to preview. Download it from the web Library.': `ফাইলটি প্রিভিউয়ের জন্য খুব বড়। ওয়েবে ${name} থেকে ডাউনলোড করুন।`,
  'The chat could not be opened. Please retry.': 'চ্যাট খোলা যায়নি। আবার চেষ্টা করুন।',
  'The new chat could not be opened.': 'নতুন চ্যাট খোলা যায়নি।',
  'The site could not be opened. Please retry.': 'সাইট খোলা যায়নি। আবার চেষ্টা করুন।',
  'Site status could not be loaded.': 'সাইটের অবস্থা লোড করা যায়নি।',
  'This project changed. Cancel and reload the list before trying again.':
    'প্রজেক্টটি বদলে গেছে। আবার চেষ্টা করার আগে বাতিল করে তালিকা আবার লোড করুন।',
  'Enter a project name of 1–120 characters.': '১–১২০ অক্ষরের একটি প্রজেক্টের নাম লিখুন।',
  'Reload this project before renaming it.': 'নাম বদলানোর আগে প্রজেক্টটি আবার লোড করুন।',
  'The project could not be renamed. Please retry.': 'প্রজেক্টের নাম বদলানো যায়নি। আবার চেষ্টা করুন।',
  'The saved name could not be confirmed. Reload the list.':
    'নাম সেভ হয়েছে কি না নিশ্চিত করা যায়নি। তালিকা আবার লোড করুন।',
  'The project could not be attached. Wait for the current response to finish, then retry.':
    'প্রজেক্ট যুক্ত করা যায়নি। চলতি উত্তর শেষ হলে আবার চেষ্টা করুন।',
  'The project attachment could not be confirmed. Please retry.':
    'প্রজেক্ট যুক্ত হয়েছে কি না নিশ্চিত করা যায়নি। আবার চেষ্টা করুন।',
  'The project could not be updated. Wait for the current response to finish, then retry.':
    'প্রজেক্ট আপডেট করা যায়নি। চলতি উত্তর শেষ হলে আবার চেষ্টা করুন।',
  'The project change could not be confirmed. Please reload.':
    'প্রজেক্টের পরিবর্তন নিশ্চিত করা যায়নি। আবার লোড করুন।',
  'Reload this project before making a copy.': 'কপি করার আগে প্রজেক্টটি আবার লোড করুন।',
  'This project changed. Reload it before making a copy.': 'প্রজেক্টটি বদলে গেছে। কপি করার আগে আবার লোড করুন।',
  'The copy could not be confirmed. Retry the same copy.':
    'কপি হয়েছে কি না নিশ্চিত করা যায়নি। একই কপি আবার চেষ্টা করুন।',
} satisfies Translation<typeof libraryProjectTexts>;
