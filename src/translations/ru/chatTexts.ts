/*
 * Translates general chat text into Russian: attachment and source labels, generation progress,
 * and send or server errors. The English string is the lookup key, including its apostrophes,
 * dashes and final punctuation.
 */
import type { chatTexts } from '@/chat/chatTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The request to look at attached files uses the informal "Посмотри", while retry messages address
 * the user formally with "Повторите"; keep the two registers apart.
 */
export default {
  Attachment: 'Вложение',
  'Please review the attached files.': 'Посмотри прикреплённые файлы.',
  "I'll choose": 'Я выберу',
  'The turn could not finish.': 'Не удалось завершить ответ.',
  "That didn't go through. Please try again.": 'Не получилось. Повторите попытку.',
  "Couldn't reach the server.": 'Не удалось связаться с сервером.',
  'New Chat': 'Новый чат',
  'Failed to create chat': 'Не удалось создать чат',
  Unknown: 'Неизвестно',
  'Something went wrong. Please try again or switch to a different model.':
    'Что-то пошло не так. Повторите попытку или выберите другую модель.',
  'Generated image — open fullscreen': 'Созданное изображение — открыть во весь экран',
  'Copy message': 'Копировать сообщение',
  Queued: 'В очереди',
  'In context': 'В контексте',
  Source: 'Источник',
  Document: 'Документ',
  Meeting: 'Встреча',
  'Your Documents': 'Ваши документы',
  'Generating image…': 'Создание изображения…',
  'Generating video…': 'Создание видео…',
  'Generating music…': 'Создание музыки…',
} satisfies Translation<typeof chatTexts>;
