/*
 * Gives the Russian text for recording a meeting, from the microphone permission prompt through
 * live status and pausing to the final save. Keys are the English wording itself, so punctuation
 * such as curly quotes, the middle dot and the ellipsis belongs to the key. Several messages tell
 * the user what happens to audio already captured: on pause, on leaving the app, or when the
 * meeting is gone.
 */
import type { Translation } from '@/i18n/copy';
import type { recordingTexts } from '@/meetings/recording/recordingTexts.copy';

/**
 * {{p0}} differs by entry: a title inside «» in the single-recording message, a number in the
 * plural one. The plural text brackets the number, as in 'записи (5)', so the noun need not agree
 * with it. 'Records up to' and 'minutes, then stops…' are two halves around a number, giving for
 * example 'Запись длится до 60 мин, затем сама останавливается и сохраняется.' The long pause
 * message quotes 'Продолжить', so it must change together with the Resume label.
 */
export default {
  'Microphone Permission': 'Доступ к микрофону',
  'Microphone access is required to record audio.': 'Для записи звука нужен доступ к микрофону.',
  'Open Settings': 'Открыть настройки',
  'Recording kept on this device': 'Запись осталась на этом устройстве',
  '“{{p0}}” couldn’t finish saving because its meeting no longer exists. The audio is still here and nothing further will be retried.':
    'Не удалось сохранить запись «{{p0}}»: её встречи больше нет. Аудио осталось здесь, повторных попыток не будет.',
  '{{p0}} recordings couldn’t finish saving because their meetings no longer exist. The audio is still here and nothing further will be retried.':
    'Не удалось сохранить записи ({{p0}}): их встреч больше нет. Аудио осталось здесь, повторных попыток не будет.',
  'Summary ready · tap to open': 'Сводка готова · нажмите, чтобы открыть',
  'Device microphone': 'Микрофон устройства',
  'Your level appears here once recording starts': 'Уровень звука появится здесь после начала записи',
  'Records up to': 'Запись длится до',
  'minutes, then stops and saves on its own.': 'мин, затем сама останавливается и сохраняется.',
  'WHEN YOU STOP': 'ПОСЛЕ ОСТАНОВКИ',
  'A transcript with every speaker separated': 'Расшифровка с разделением по спикерам',
  'A summary and the action items people agreed to': 'Сводка и согласованные задачи',
  'Saved straight to Meetings — nothing to file':
    'Всё сразу сохраняется во «Встречах» — ничего не нужно раскладывать',
  'In Expo Go, leaving the app stops the recording. What was captured until then stays saved.':
    'В Expo Go выход из приложения останавливает запись. Всё записанное до этого сохраняется.',
  'Saved on this phone as you go. In Expo Go, recording stops when you leave the app; whatever was captured stays.':
    'Сохраняется на телефоне по ходу записи. В Expo Go запись останавливается при выходе из приложения; записанное остаётся.',
  Saving: 'Сохранение',
  Paused: 'Приостановлено',
  Recording: 'Запись',
  'Started {{p0}}': 'Начало: {{p0}}',
  'left of your': 'осталось из',
  Pause: 'Пауза',
  Resume: 'Продолжить',
  'Pause recording': 'Приостановить запись',
  'Resume recording': 'Продолжить запись',
  'Reopens the microphone and continues this meeting.': 'Снова включает микрофон и продолжает эту встречу.',
  'Closes and saves the current segment. Time paused is not counted.':
    'Завершает и сохраняет текущий фрагмент. Время паузы не учитывается.',
  'Saving final segments…': 'Сохраняем последние фрагменты…',
  'Stop & save': 'Остановить и сохранить',
  'Paused — everything up to this point is already saved and uploading. Nothing is being recorded until you tap Resume.':
    'Пауза. Всё записанное уже сохранено и загружается. Запись не ведётся, пока вы не нажмёте «Продолжить».',
} satisfies Translation<typeof recordingTexts>;
