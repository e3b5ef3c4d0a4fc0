/*
 * Supplies Russian messages for failed uploads, camera trouble and rejected API requests, one
 * group for each. Upload entries are split into titles and messages, while the camera and api
 * entries stand alone without a title. The SVG read failure has one title next to two messages,
 * one for invalid content and one for a file that could not be opened.
 */
import type { UploadMediaCopy } from '@/i18n/uploadMedia.copy';

/**
 * Tokens here use single braces, unlike the {{…}} form in other translations, and must stay
 * exactly as written. {file} touches the word before it, so its replacement has to bring its own
 * leading space or punctuation: with maximum 5 and file ' (logo.svg)' the SVG limit reads 'SVG
 * должен быть меньше 5 МБ (logo.svg).' A space typed before the token would leave a gap before the
 * full stop whenever nothing is inserted.
 */
export default {
  upload: {
    signInExpiredTitle: 'Сеанс истёк',
    signInExpiredMessage: 'Войдите снова, чтобы загружать файлы.',
    rateLimitedTitle: 'Слишком много загрузок',
    rateLimitedMessage: 'Подождите несколько секунд и повторите попытку.',
    svgTooLargeTitle: 'SVG слишком большой',
    svgTooLargeMessage: 'SVG должен быть меньше {maximum} МБ{file}.',
    tooLargeTitle: 'Файл слишком большой',
    tooLargeMessage: 'Размер файла — до {maximum} МБ{file}. Попробуйте сначала сжать или обрезать его.',
    unsupportedTitle: 'Неподдерживаемый тип файла',
    unsupportedMessage: 'Формат этого файла{file} пока не поддерживается. Попробуйте {formats}.',
    svgUnreadableTitle: 'Не удалось прочитать SVG',
    invalidSvgMessage:
      'Файл похож на SVG, но его содержимое некорректно{file}. Экспортируйте его заново или используйте PNG.',
    unreadableSvgMessage: 'Не удалось открыть SVG{file}. Экспортируйте его заново или используйте PNG.',
    corruptedTitle: 'Похоже, файл повреждён',
    corruptedMessage:
      'Содержимое файла не соответствует расширению{file}. Экспортируйте или сохраните его заново.',
    incompleteTitle: 'Загрузка не завершена',
    incompleteMessage: 'Файл получен, но ссылка-подтверждение не пришла. Повторите попытку.',
    noConnectionTitle: 'Нет подключения',
    noConnectionMessage: 'Проверьте подключение к интернету и повторите попытку.',
    failedTitle: 'Ошибка загрузки',
    serverFailureMessage: 'На нашей стороне произошла ошибка. Повторите попытку чуть позже.',
    retryMessage: 'Повторите попытку. Если ошибка не исчезнет, перезапустите приложение.',
  },
  camera: {
    frameFailed: 'Не удалось обработать кадр с камеры.',
    unavailable: 'Камера недоступна.',
    mountFailed: 'Не удалось включить камеру.',
  },
  api: {
    sessionExpired: 'Сеанс истёк. Войдите снова.',
    permissionDenied:
      'У вас нет прав на это действие. Если в организации недавно изменились правила, обратитесь к администратору.',
    rateLimited: 'Слишком много запросов. Немного подождите и повторите попытку.',
    serverFailure: 'На нашей стороне произошла ошибка. Повторите попытку.',
    requestFailed: 'Не удалось выполнить запрос. Повторите попытку.',
    enterprisePolicyBlocked: 'Политика вашей организации запрещает это действие.',
    ssoRequired: 'Ваша организация требует единый вход. Войдите снова через SSO.',
    publicSharingBlocked: 'Ваша организация запрещает публичный доступ.',
    unlistedSharingBlocked: 'Ваша организация запрещает доступ по ссылке.',
    tenantRateLimited: 'Ваша организация достигла лимита запросов. Повторите попытку позже.',
  },
} satisfies UploadMediaCopy;
