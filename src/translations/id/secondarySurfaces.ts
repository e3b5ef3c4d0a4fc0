/*
 * Indonesian copy for two separate areas, the canvas editor and the recipe form. The recipe part
 * nests a catalogue of prompt templates, each with a name and a short description.
 */
import type { SecondarySurfacesCopy } from '@/i18n/secondarySurfaces.copy';

/**
 * Template entries are keyed by hyphenated identifiers such as 'blog-writer', which need quotes
 * because a hyphen isn't allowed in a bare property name. Translate the name and description
 * inside, never the identifier.
 */
export default {
  canvas: {
    add: 'Tambah',
    addLink: 'Tambah tautan',
    removeLink: 'Hapus tautan',
    cancel: 'Batal',
    closeTab: 'Tutup tab',
    diagramError: 'Diagram ini gagal digambar',
    renderingDiagram: 'Menggambar diagram…',
    writeCode: 'Tulis kode…',
    writeMarkdown: 'Tulis dalam Markdown…',
    // One template serves every count, since 'baris' has no plural form: 1 gives '1 baris', 40
    // gives '40 baris'.
    lineCount: (count) => `${count} baris`,
  },
  recipe: {
    chooseIcon: 'Pilih ikon',
    selectedIcon: 'Ikon terpilih',
    chooseTemplate: 'Pilih templat',
    templateSubtitle: 'Mulai dari prompt siap pakai dan sesuaikan',
    optimizePrompt: 'Optimalkan prompt',
    perfectPrompt: 'Sempurnakan prompt',
    preview: 'Bentuk',
    selection: 'Format',
    value: 'Jumlah',
    templates: {
      'blog-writer': { name: 'Penulis blog', description: 'Artikel ramah pencarian dengan gaya Anda' },
      'code-reviewer': {
        name: 'Peninjau kode',
        description: 'Temukan bug dan cara menulis kode yang lebih rapi',
      },
      'market-analyst': { name: 'Analis pasar', description: 'Pesaing, tren, dan peluang' },
      'brand-namer': { name: 'Pencipta nama merek', description: 'Nama yang mudah diingat beserta slogan' },
      'slack-email-agent': { name: 'Slack ke email', description: 'Rangkuman email berisi pesan penting' },
      'meeting-summarizer': {
        name: 'Peringkas rapat',
        description: 'Keputusan dan tindak lanjut dari catatan Anda',
      },
    },
  },
} satisfies SecondarySurfacesCopy;
