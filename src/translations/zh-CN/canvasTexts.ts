/*
 * Holds Simplified Chinese labels for the projects and files attached to a canvas, with their
 * empty and failed states, keyed by English phrase.
 */
import type { canvasTexts } from '@/canvas/copy/canvasTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  Project: '项目',
  More: '更多',
  View: '查看',
  'Back to document': '返回文档',
  'Project files & assets': '项目文件和素材',
  'Local edits are not saved. Review changes': '本地修改尚未保存。查看更改',
  'No projects attached yet.': '尚未关联项目。',
  'Untitled project': '未命名项目',
  'Project files could not be loaded. Please retry.': '无法加载项目文件，请重试。',
  'Network error': '网络错误',
} satisfies Translation<typeof canvasTexts>;
