/*
 * Holds Japanese shell texts for being offline, for opening steps and for viewing an artifact in
 * the browser.
 */
import type { MobileShellCopy } from '@/i18n/shell.copy';

export default {
  offline: 'オフラインです',
  openingMarketplace: 'マーケットプレイスを開いています…',
  finishingConnection: '接続を完了しています…',
  artifact: {
    title: 'アーティファクト',
    openTitle: 'このアーティファクトを開く',
    description: 'ブラウザでウェブページとして開きます。',
    action: 'アーティファクトを開く',
  },
} satisfies MobileShellCopy;
