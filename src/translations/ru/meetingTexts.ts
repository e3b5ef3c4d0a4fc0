/*
 * Translates the texts around meetings: uploads, the notetaker, transcripts, speakers and action
 * items, keyed by their English wording. Numbered markers such as {{p0}} stand for values supplied
 * later, and a translation may move them but must keep their numbers.
 */
import type { Translation } from '@/i18n/copy';
import type { meetingTexts } from '@/meetings/meetingTexts.copy';

/**
 * Keys with a straight apostrophe are in double quotes to avoid escaping. Punctuation and spacing
 * belong to the key: the upload hint has two spaces on each side of its dot, and the transcript
 * title has an en dash in the key but an em dash in the Russian. Both participant entries put the
 * number after a colon, so one wording serves 1 and 5 alike.
 */
export default {
  'Room {{p0}}': 'Комната {{p0}}',
  'Meeting {{p0}}': 'Встреча {{p0}}',
  'Transcript – {{p0}}': 'Расшифровка — {{p0}}',
  'M4A, MP3, WAV or AAC  ·  up to {{p0}}': 'M4A, MP3, WAV или AAC  ·  до {{p0}}',
  "You can close this — the upload keeps going and the meeting appears in Meetings when it's ready.":
    'Это окно можно закрыть: загрузка продолжится, а готовая встреча появится в разделе «Встречи».',
  'Enter a Zoom, Google Meet or Microsoft Teams meeting link.':
    'Введите ссылку на встречу в Zoom, Google Meet или Microsoft Teams.',
  "Couldn't add the notetaker. Please try again.": 'Не удалось добавить бота-секретаря. Повторите попытку.',
  "Couldn't remove the notetaker. Please try again.": 'Не удалось убрать бота-секретаря. Повторите попытку.',
  'No speech was detected in this recording.': 'В этой записи не обнаружена речь.',
  'Auto-record is off for this organization': 'Автозапись отключена в этой организации',
  '{{p0}} participant': 'Участников: {{p0}}',
  '{{p0}} participants': 'Участников: {{p0}}',
  "Couldn't rename the meeting. Please try again.": 'Не удалось переименовать встречу. Повторите попытку.',
  'Chat: {{p0}}': 'Чат: {{p0}}',
  'Show more': 'Показать больше',
  'Show less': 'Свернуть',
  'View all {{p0}}': 'Показать все ({{p0}})',
  '{{p0}} action: {{p1}}': 'Задача ({{p0}}): {{p1}}',
  Completed: 'Выполнено',
  Incomplete: 'Не выполнено',
  'Due {{p0}}': 'Срок: {{p0}}',
  'Jump to transcript at {{p0}}': 'Перейти к расшифровке на {{p0}}',
  Transcript: 'Расшифровка',
  'Evidence ·': 'Подтверждение ·',
  'Failed to update the action item.': 'Не удалось обновить задачу.',
  All: 'Все',
  'All speakers': 'Все спикеры',
  Unknown: 'Неизвестно',
  'Filter by speaker, currently {{p0}}': 'Фильтр по спикеру, сейчас: {{p0}}',
  'No lines match this search.': 'Подходящих строк не найдено.',
  'Clear filters': 'Очистить фильтры',
  'Tap a speaker name to rename or identify them.':
    'Нажмите на имя спикера, чтобы переименовать его или указать, кто это.',
} satisfies Translation<typeof meetingTexts>;
