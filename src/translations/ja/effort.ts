/*
 * Words the Japanese effort picker: level names, a hint for each level, notices for two of them
 * and a model count. The four level keys are repeated across labels and hints, so a level's texts
 * are found under one key.
 */
import type { Translation } from '@/i18n/copy';
import type { getEffortCopy } from '@/models/effort/effort.copy';

/**
 * The notice titles quote the level names 品質 and バランス literally; renaming either label means
 * editing its notice title too.
 */
export default {
  title: '処理レベル',
  subtitle: '各回答にどのくらい力を入れますか？',
  labels: { savings: '節約', balanced: 'バランス', quality: '品質', custom: 'カスタム' },
  hints: {
    savings: '使用量が最も少ない、軽量で高速なモデル',
    balanced: '日常の作業に十分な性能のモデル',
    quality: '最難関のタスク向けの最高性能モデル',
    custom: '自分で選んだモデル',
  },
  notice: {
    quality: {
      title: '処理レベルは「品質」です',
      body: '最高性能のモデルが回答します。時間がかかり、利用枠の消費も増えます。',
    },
    balanced: {
      title: '処理レベルは「バランス」です',
      body: '通常は日常向けのモデルが回答し、必要に応じて高性能なモデルに切り替わります。',
    },
    gotIt: '了解',
    dismiss: 'お知らせを閉じる',
  },
  routes: { count: (count) => `${count}個のモデル` },
} satisfies Translation<typeof getEffortCopy>;
