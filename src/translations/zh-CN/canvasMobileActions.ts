/*
 * Holds Simplified Chinese labels for canvas actions on mobile, such as copy, share and export.
 * Exporting has separate titles for artifacts, diagrams and documents.
 */
import type { getCanvasMobileActionsCopy } from '@/canvas/copy/canvasMobileActions.copy';
import type { Translation } from '@/i18n/copy';

export default {
  refresh: '刷新',
  copy: '复制',
  copied: '已复制',
  export: '导出',
  share: '分享',
  edit: '编辑',
  done: '完成',
  minimizeCanvas: '最小化画布',
  noClosedTabs: '暂无已关闭的标签页。',
  exportFailed: '导出失败',
  signInToExport: '登录后才能导出此文档。',
  exportArtifact: '导出作品',
  exportDiagram: '导出图示',
  exportDocument: '导出文档',
  chooseFormat: '选择格式',
  cancel: '取消',
} satisfies Translation<typeof getCanvasMobileActionsCopy>;
