/*
 * Supplies Malay text for canvas editing and for building recipes, including icon selection,
 * prompt improvement and a set of ready-made templates with names and descriptions.
 */
import type { SecondarySurfacesCopy } from '@/i18n/secondarySurfaces.copy';

/**
 * Template entries are keyed by hyphenated ids such as 'blog-writer', which need quotes in
 * TypeScript. Only name and description are translated; changing an id would break any lookup that
 * uses it.
 */
export default {
  canvas: {
    add: 'Tambah',
    addLink: 'Tambah pautan',
    removeLink: 'Alih keluar pautan',
    cancel: 'Batal',
    closeTab: 'Tutup tab',
    diagramError: 'Rajah ini tidak dapat dilukis',
    renderingDiagram: 'Melukis rajah…',
    writeCode: 'Tulis kod…',
    writeMarkdown: 'Tulis dalam Markdown…',
    // The same form serves one line or many: 1 gives "1 baris" and 25 gives "25 baris".
    lineCount: (count) => `${count} baris`,
  },
  recipe: {
    chooseIcon: 'Pilih ikon',
    selectedIcon: 'Ikon dipilih',
    chooseTemplate: 'Pilih templat',
    templateSubtitle: 'Mulakan dengan prom sedia ada dan sesuaikannya',
    optimizePrompt: 'Optimumkan prom',
    perfectPrompt: 'Sempurnakan prom',
    preview: 'Bentuk',
    selection: 'Format',
    value: 'Bilangan',
    templates: {
      'blog-writer': { name: 'Penulis blog', description: 'Artikel mesra carian dalam nada anda' },
      'code-reviewer': {
        name: 'Penyemak kod',
        description: 'Cari pepijat dan cara menulis kod yang lebih kemas',
      },
      'market-analyst': { name: 'Penganalisis pasaran', description: 'Pesaing, trend dan peluang' },
      'brand-namer': {
        name: 'Pencipta nama jenama',
        description: 'Nama yang mudah diingati berserta slogan',
      },
      'slack-email-agent': { name: 'Slack ke e-mel', description: 'Rangkuman e-mel bagi mesej yang penting' },
      'meeting-summarizer': {
        name: 'Peringkas mesyuarat',
        description: 'Keputusan dan item tindakan daripada nota anda',
      },
    },
  },
} satisfies SecondarySurfacesCopy;
