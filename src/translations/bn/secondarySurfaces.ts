/*
 * Holds Bengali text for two areas: the canvas, with its tabs, links, diagrams and editors, and
 * the recipe screens, with icon and template pickers. Recipe templates are grouped by identifier,
 * each with a name and a short description.
 */
import type { Translation } from '@/i18n/copy';
import type { getIosSecondarySurfacesCopy } from '@/i18n/secondarySurfaces.copy';

/**
 * Template keys such as 'blog-writer' are identifiers and stay in English. Under recipe, preview,
 * selection and value hold the words for size, format and number, so the key names alone don't
 * tell what is displayed.
 */
export default {
  canvas: {
    add: 'যোগ করুন',
    addLink: 'লিংক যোগ করুন',
    removeLink: 'লিংক সরান',
    cancel: 'বাতিল করুন',
    closeTab: 'ট্যাব বন্ধ করুন',
    diagramError: 'ডায়াগ্রামটি আঁকা যায়নি',
    renderingDiagram: 'ডায়াগ্রাম আঁকা হচ্ছে…',
    writeCode: 'কোড লিখুন…',
    writeMarkdown: 'Markdown-এ লিখুন…',
    // Needs no plural branch, because the classifier টি fits every count: 1 gives "1টি লাইন" and
    // 40 gives "40টি লাইন".
    lineCount: (count) => `${count}টি লাইন`,
  },
  recipe: {
    chooseIcon: 'আইকন বেছে নিন',
    selectedIcon: 'বাছাই করা আইকন',
    chooseTemplate: 'টেমপ্লেট বেছে নিন',
    templateSubtitle: 'তৈরি প্রম্পট দিয়ে শুরু করে নিজের মতো সাজিয়ে নিন',
    perfectPrompt: 'দারুণ প্রম্পট',
    preview: 'আকার',
    selection: 'ফরম্যাট',
    value: 'সংখ্যা',
    templates: {
      'blog-writer': { name: 'ব্লগ লেখক', description: 'আপনার ঢঙে, সার্চে চোখে পড়ার মতো লেখা' },
      'code-reviewer': { name: 'কোড সমীক্ষক', description: 'ভুল ধরুন, কোড পরিষ্কার করুন' },
      'market-analyst': { name: 'বাজার বিশ্লেষক', description: 'প্রতিযোগী, ধারা ও সুযোগ' },
      'brand-namer': { name: 'ব্র্যান্ডের নাম', description: 'মনে রাখার মতো নাম, সঙ্গে ট্যাগলাইন' },
      'slack-email-agent': { name: 'Slack থেকে ইমেল', description: 'জরুরি মেসেজের সারাংশ ইমেলে' },
      'meeting-summarizer': { name: 'মিটিংয়ের সারাংশ', description: 'আপনার নোট থেকে সিদ্ধান্ত ও করণীয়' },
    },
  },
} satisfies Translation<typeof getIosSecondarySurfacesCopy>;
