/*
 * Bengali text for the human check during sign-in and for dismissing it.
 */
import type hindi from '@/translations/hi/texts/signIn';

const texts: Record<keyof typeof hindi, string> = {
  "Quick check that you're human": 'আপনি মানুষ কি না, তার ছোট্ট একটি যাচাই',
  'Dismiss verification': 'যাচাই বন্ধ করুন',
};

export default texts;
