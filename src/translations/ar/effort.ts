/*
 * Holds the Arabic text for choosing an effort level: a name and hint per level, notices, and a
 * model count label.
 */
import type { Translation } from '@/i18n/copy';
import type { getEffortCopy } from '@/models/effort/effort.copy';

/**
 * labels and hints use the same four level keys, while notice covers just quality and balanced.
 * routes.count puts the number after a label, so 3 gives «النماذج: 3» and needs no plural forms.
 */
export default {
  title: 'الجهد',
  subtitle: 'ما مقدار الجهد المطلوب في كل رد؟',
  labels: { savings: 'توفير', balanced: 'متوازن', quality: 'الجودة', custom: 'مخصص' },
  hints: {
    savings: 'نماذج خفيفة وسريعة هي الأقل استهلاكًا',
    balanced: 'نماذج كفؤة للعمل اليومي',
    quality: 'أقوى النماذج لأصعب المهام',
    custom: 'النماذج التي تختارها بنفسك',
  },
  notice: {
    quality: {
      title: 'مستوى «الجودة» مفعّل',
      body: 'تأتي الردود من أقوى النماذج. تستغرق وقتًا أطول وتستهلك قدرًا أكبر من حصتك.',
    },
    balanced: {
      title: 'المستوى المتوازن مفعّل',
      body: 'تجيب النماذج اليومية، ويتدخل نموذج أقوى حين تتطلب المهمة ذلك.',
    },
    gotIt: 'فهمت',
    dismiss: 'تجاهل التنبيه',
  },
  routes: { count: (count) => `النماذج: ${count}` },
} satisfies Translation<typeof getEffortCopy>;
