import type { Translation } from '@/i18n/copy';
import type { libraryProjectTexts } from '@/library/libraryProjectTexts.copy';

export default {
  Projects: 'Projek',
  'See all': 'Lihat semua',
  'See all projects': 'Lihat semua projek',
  'Saved assets': 'Aset disimpan',
  'Show more': 'Tunjuk lagi',
  'Load more': 'Muatkan lagi',
  Retry: 'Cuba lagi',
  Cancel: 'Batal',
  'No matching projects': 'Tiada projek yang sepadan',
  'Your projects will appear here': 'Projek anda akan dipaparkan di sini',
  'Untitled project': 'Projek tanpa tajuk',
  '{{p0}} file': '{{p0}} fail',
  '{{p0}} files': '{{p0}} fail',
  'Tap to preview files': 'Ketik untuk pratonton fail',
  'Open project': 'Buka projek',
  'Preview files': 'Pratonton fail',
  'Visit site': 'Lawati laman',
  Attach: 'Lampirkan',
  Attached: 'Dilampirkan',
  'More options': 'Lagi pilihan',
  'Open latest chat': 'Buka sembang terkini',
  'New chat with this project': 'Sembang baharu dengan projek ini',
  'Edits stay shared with its other chats.': 'Suntingan kekal dikongsi dengan sembangnya yang lain.',
  'Start a chat with this project': 'Mulakan sembang dengan projek ini',
  Files: 'Fail',
  'Rename project': 'Namakan semula projek',
  'Project name': 'Nama projek',
  'Save name': 'Simpan nama',
  'Make a copy': 'Buat salinan',
  'Create an independent copy. Edits to either project stay separate.':
    'Cipta salinan berasingan. Suntingan pada satu projek tidak menjejaskan yang lain.',
  'Reload project': 'Muat semula projek',
  'Copying…': 'Menyalin…',
  'Retry copy': 'Cuba salin lagi',
  'Create copy': 'Cipta salinan',
  'Attach a project': 'Lampirkan projek',
  'Search projects and files…': 'Cari projek dan fail…',
  'Search projects and files': 'Cari projek dan fail',
  'Pick a project to bring into this chat. Its files stay shared with its other chats.':
    'Pilih projek untuk dibawa ke sembang ini. Failnya kekal dikongsi dengan sembangnya yang lain.',
  'Tap a project to open it. Use ⋯ for files, a new chat, renaming and more.':
    'Ketik projek untuk membukanya. Gunakan ⋯ untuk fail, sembang baharu, penamaan semula dan banyak lagi.',
  'Projects in this chat': 'Projek dalam sembang ini',
  'Attached to this chat': 'Dilampirkan pada sembang ini',
  'New work uses the primary project unless you choose another. Detaching keeps its files.':
    'Kerja baharu menggunakan projek utama melainkan anda memilih yang lain. Failnya dikekalkan apabila ditanggalkan.',
  'Reload projects': 'Muat semula projek',
  'No projects attached yet.': 'Belum ada projek dilampirkan.',
  Open: 'Buka',
  'Primary project': 'Projek utama',
  'Make primary': 'Jadikan utama',
  Detach: 'Tanggalkan',
  'Project files': 'Fail projek',
  'New chat': 'Sembang baharu',
  'All files': 'Semua fail',
  'Search project files': 'Cari fail projek',
  'Search filenames or folders…': 'Cari nama fail atau folder…',
  'Show source': 'Tunjukkan sumber',
  'Show preview': 'Tunjukkan pratonton',
  'Open file': 'Buka fail',
  'No matching files.': 'Tiada fail yang sepadan.',
  'No files yet.': 'Belum ada fail.',
  'Please sign in again.': 'Sila log masuk semula.',
  'Projects could not be loaded. Please retry.': 'Projek tidak dapat dimuatkan. Sila cuba lagi.',
  'Attached projects could not be loaded. Please retry.':
    'Projek yang dilampirkan tidak dapat dimuatkan. Sila cuba lagi.',
  'Project files could not be loaded. Please retry.': 'Fail projek tidak dapat dimuatkan. Sila cuba lagi.',
  'This file could not be opened. Please retry.': 'Fail ini tidak dapat dibuka. Sila cuba lagi.',
  'This file is too large to preview. Download it from the web Library.':
    'Fail ini terlalu besar untuk dipratonton. Muat turun daripada koleksi media di web.',
  'The chat could not be opened. Please retry.': 'Sembang tidak dapat dibuka. Sila cuba lagi.',
  'The new chat could not be opened.': 'Sembang baharu tidak dapat dibuka.',
  'The site could not be opened. Please retry.': 'Laman tidak dapat dibuka. Sila cuba lagi.',
  'Site status could not be loaded.': 'Status laman tidak dapat dimuatkan.',
  'This project changed. Cancel and reload the list before trying again.':
    'Projek ini telah berubah. Batalkan dan muat semula senarai sebelum mencuba lagi.',
  'Enter a project name of 1–120 characters.': 'Masukkan nama projek sepanjang 1–120 aksara.',
  'Reload this project before renaming it.': 'Muat semula projek ini sebelum menamakannya semula.',
  'The project could not be renamed. Please retry.': 'Projek tidak dapat dinamakan semula. Sila cuba lagi.',
  'The saved name could not be confirmed. Reload the list.':
    'Nama yang disimpan tidak dapat disahkan. Muat semula senarai.',
  'The project could not be attached. Wait for the current response to finish, then retry.':
    'Projek tidak dapat dilampirkan. Tunggu respons semasa selesai, kemudian cuba lagi.',
  'The project attachment could not be confirmed. Please retry.':
    'Lampiran projek tidak dapat disahkan. Sila cuba lagi.',
  'The project could not be updated. Wait for the current response to finish, then retry.':
    'Projek tidak dapat dikemas kini. Tunggu respons semasa selesai, kemudian cuba lagi.',
  'The project change could not be confirmed. Please reload.':
    'Perubahan projek tidak dapat disahkan. Sila muat semula.',
  'Reload this project before making a copy.': 'Muat semula projek ini sebelum membuat salinan.',
  'This project changed. Reload it before making a copy.':
    'Projek ini telah berubah. Muat semula sebelum membuat salinan.',
  'The copy could not be confirmed. Retry the same copy.':
    'Salinan tidak dapat disahkan. Cuba salinan yang sama sekali lagi.',
} satisfies Translation<typeof libraryProjectTexts>;
