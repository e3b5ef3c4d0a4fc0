/*
 * Holds Simplified Chinese outcomes for canvas edits, keyed by the full English sentence. Patches,
 * updates and document updates each have separate entries for already applied and for no change,
 * so the three families must not be merged.
 */
import type { canvasEditTexts } from '@/canvas/copy/canvasEditTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Both rewrite failures tell the reader that the previous version was kept.
 */
export default {
  'Canvas patch was already applied.': '此画布修改已应用过。',
  'Canvas patch did not change the document.': '画布修改未改变文档。',
  'Canvas update was already applied.': '此画布更新已应用过。',
  'Canvas update did not change the document.': '画布更新未改变文档。',
  'Canvas document update was already applied.': '此画布文档更新已应用过。',
  'Canvas document update did not change the document.': '画布文档更新未改变文档。',
  'Canvas document update was rejected — the payload was double-escaped and would have written escape characters into the document instead of line breaks.':
    '画布文档更新被拒绝：内容被重复转义，会将转义字符而非换行写入文档。',
  'Canvas rewrite looks incomplete — kept the previous version. Ask again to retry.':
    '画布重写似乎不完整，已保留上一版本。可再次提出请求以重试。',
  'Canvas rewrite looks cut off (the stream ended mid-rewrite) — kept the previous version. Ask again to retry.':
    '画布重写似乎被截断（传输中途结束），已保留上一版本。可再次提出请求以重试。',
  'Full rewrite applied.': '已应用全文重写。',
} satisfies Translation<typeof canvasEditTexts>;
