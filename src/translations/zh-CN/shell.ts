/*
 * Words the app shell's offline, opening and connecting states and its artifact page in Simplified
 * Chinese.
 */
import type { MobileShellCopy } from '@/i18n/shell.copy';

export default {
  offline: '你已离线',
  openingMarketplace: '正在打开市场…',
  finishingConnection: '正在完成连接…',
  artifact: {
    title: '作品',
    openTitle: '打开此作品',
    description: '它将以网页形式在浏览器中打开。',
    action: '打开作品',
  },
} satisfies MobileShellCopy;
