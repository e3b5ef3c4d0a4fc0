/*
 * Maps English context messages to Simplified Chinese, with the full English text as the key.
 */
import type { contextTexts } from '@/contexts/contextTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * A key has to match its English text exactly, and {{p0}} must stay intact in the translation
 * because it marks where a value goes.
 */
export default {
  'Failed to publish project': '发布项目失败',
  'Failed to reprocess document': '重新处理文档失败',
  'Failed to delete context': '删除上下文失败',
  'Failed to save output to context': '未能将结果保存到上下文',
  'Failed to add chat to context': '未能将对话添加到上下文',
  TEMPLATES: '模板',
  'Define abbreviations': '定义缩写',
  'Units & currency': '单位和货币',
  'Tone & audience': '语气和受众',
  'Report every price in USD.': '所有价格均以美元表示。',
  'Write for a technical audience; keep sentences short.': '面向技术读者写作，句子保持简短。',
  'Add instruction: {{p0}}': '添加指令：{{p0}}',
} satisfies Translation<typeof contextTexts>;
