/*
 * Bengali wording for the chat home screen: starter suggestions, the resume entry and the meetings
 * area. The focus, research and write starters have a title, a detail line and a prompt.
 */
import type { getHomeDesignCopy } from '@/chat/home/homeDesign.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The research and write prompts end in a colon and a space so that more text can follow directly;
 * trimming them would glue the two together. The focus prompt is a complete request.
 */
export default {
  forYou: 'আপনার জন্য',
  focus: 'দিনের পরিকল্পনা করুন',
  focusDetail: 'আজ সবচেয়ে জরুরি কী, ঠিক করুন',
  focusPrompt:
    'আজকের দিনের পরিকল্পনা করতে আমাকে সাহায্য করুন। আমার হাতে কী কী কাজ আছে জিজ্ঞেস করুন, তারপর সবচেয়ে জরুরি তিনটি বেছে নিতে সাহায্য করুন।',
  research: 'কোনো বিষয়ে গবেষণা করুন',
  researchDetail: 'উৎসসহ পরিষ্কার ধারণা পান',
  researchPrompt: 'এই বিষয়ে গবেষণা করে উৎসসহ মূল কথাগুলো জানান: ',
  write: 'কিছু লিখুন',
  writeDetail: 'প্রাথমিক ভাবনা থেকে প্রথম খসড়া বানান',
  writePrompt: 'এটির প্রথম খসড়া লিখতে আমাকে সাহায্য করুন: ',
  resume: 'যেখানে থেমেছিলেন সেখান থেকে শুরু করুন',
  sourceDetail: 'উত্তর কোন উৎস থেকে আসবে, বেছে নিন',
  empty: 'সামনে কিছু নির্ধারিত নেই',
  emptyDetail: 'আপনার ক্যালেন্ডারের পরের মিটিংগুলো এখানে দেখা যাবে।',
  newMeeting: 'নতুন মিটিং',
  explore: 'শুরু করার উপায়',
  close: 'বন্ধ করুন',
  allMeetings: 'সব মিটিং',
} satisfies Translation<typeof getHomeDesignCopy>;
