/*
 * Maps English messages about answering the assistant's questions, and about stopping or
 * continuing a task, to Bengali. Most tell the user why an answer can't go through yet and what to
 * do next.
 */
import type { turnTexts } from '@/chat/turnTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * 'Continue the task using my answers.' speaks as the user, so it keeps the first person in
 * Bengali. The message about stopping says the outcome is unknown, not that stopping failed, which
 * is why it asks for a status check before a retry. The 2,000 limit is fixed text in both key and
 * value, written ২,০০০ in Bengali, so a changed limit must be edited in both.
 */
export default {
  'Complete your other answer before continuing.': 'এগোনোর আগে আপনার অন্য উত্তরটি সম্পূর্ণ করুন।',
  'Please shorten your answer before continuing.': 'এগোনোর আগে আপনার উত্তরটি ছোট করুন।',
  'Continue the task using my answers.': 'আমার উত্তর অনুযায়ী কাজটি চালিয়ে যান।',
  'Could not answer the turn. Please try again.': 'উত্তর পাঠানো যায়নি। আবার চেষ্টা করুন।',
  'Could not confirm that the task stopped. Please check its status before retrying.':
    'কাজটি থেমেছে কি না নিশ্চিত করা যায়নি। আবার চেষ্টা করার আগে এর অবস্থা দেখে নিন।',
  'Could not confirm your answer. Please try again.': 'আপনার উত্তর নিশ্চিত করা যায়নি। আবার চেষ্টা করুন।',
  'Please shorten your additional instructions to 2,000 characters.': 'অতিরিক্ত নির্দেশ ২,০০০ অক্ষরের মধ্যে রাখুন।',
  Task: 'কাজ',
  'The turn is still finishing. Please try again.': 'আগের উত্তরটি এখনও শেষ হচ্ছে। আবার চেষ্টা করুন।',
  'This questionnaire is no longer current.': 'এই প্রশ্নমালাটি আর প্রযোজ্য নয়।',
  'This questionnaire is no longer current. Reload the conversation to see its latest state.':
    'এই প্রশ্নমালাটি আর প্রযোজ্য নয়। সর্বশেষ অবস্থা দেখতে আলাপটি আবার লোড করুন।',
  'Waiting for the question. Please try again.': 'প্রশ্নের অপেক্ষা চলছে। আবার চেষ্টা করুন।',
  'Your answer is already being submitted.': 'আপনার উত্তর ইতিমধ্যে পাঠানো হচ্ছে।',
} satisfies Translation<typeof turnTexts>;
