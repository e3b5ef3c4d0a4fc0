/*
 * Holds the Simplified Chinese text for the canvas display area: loading stages, renderer names,
 * and preview and history errors.
 */
import type { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import type { Translation } from '@/i18n/copy';

export default {
  loading: {
    reactPreview: '正在加载预览…',
    jsRuntime: '正在启动 JavaScript…',
    pythonRuntime: '正在启动 Python…',
    diagram: '正在绘制图示…',
  },
  rendererNames: { html: 'HTML 页面', svg: 'SVG 图片', code: '代码编辑器' },
  // Expects a display name; passing the html entry of rendererNames gives 'HTML 页面：此文档过大'.
  renderError: (name) => `${name}：此文档过大`,
  preview: '预览',
  openLatest: '打开起始页',
  tryAgain: '重试',
  unexpectedError: '发生了意外错误。',
  restoreFailed: '无法恢复此版本',
  historyLoadFailed: '无法加载版本历史',
} satisfies Translation<typeof getCanvasSurfaceCopy>;
