/*
 * Translates the texts of the project library: browsing, attaching projects to a chat, renaming,
 * copying, previewing files and the errors each of these can raise. The English text is the key,
 * so near twins are separate entries: «Search projects and files» exists both with and without a
 * final ellipsis, and each needs its own value. Nothing is computed here; {{p0}} stays in the
 * string as a marker for a value to be put in later.
 */
import type { Translation } from '@/i18n/copy';
import type { libraryProjectTexts } from '@/library/libraryProjectTexts.copy';

/**
 * Errors come in two kinds whose wording must stay distinct. "Could not be loaded" or "opened"
 * reports a failure and mostly invites a plain retry, while "could not be confirmed" leaves the
 * outcome open, so the user is told to reload, or to repeat the same copy rather than start
 * another. The singular and plural file counts share one Russian text because the number follows a
 * colon: 1 gives «Файлов: 1» and 5 gives «Файлов: 5». The name length of 1–120 characters is
 * written into both key and value, so a changed limit means changing both.
 */
export default {
  Projects: 'Проекты',
  'See all': 'Показать все',
  'See all projects': 'Все проекты',
  'Saved assets': 'Сохранённые материалы',
  'Show more': 'Показать больше',
  'Load more': 'Загрузить ещё',
  Retry: 'Повторить',
  Cancel: 'Отмена',
  'No matching projects': 'Подходящих проектов нет',
  'Your projects will appear here': 'Здесь появятся ваши проекты',
  'Untitled project': 'Проект без названия',
  '{{p0}} file': 'Файлов: {{p0}}',
  '{{p0}} files': 'Файлов: {{p0}}',
  'Tap to preview files': 'Нажмите, чтобы посмотреть файлы',
  'Open project': 'Открыть проект',
  'Preview files': 'Посмотреть файлы',
  'Visit site': 'Открыть сайт',
  Attach: 'Прикрепить',
  Attached: 'Прикреплено',
  'More options': 'Другие действия',
  'Open latest chat': 'Открыть последний чат',
  'New chat with this project': 'Новый чат с этим проектом',
  'Edits stay shared with its other chats.': 'Правки будут общими с другими его чатами.',
  'Start a chat with this project': 'Начать чат с этим проектом',
  Files: 'Файлы',
  'Rename project': 'Переименовать проект',
  'Project name': 'Название проекта',
  'Save name': 'Сохранить название',
  'Make a copy': 'Сделать копию',
  'Create an independent copy. Edits to either project stay separate.':
    'Создайте независимую копию. Правки в одном проекте не затронут другой.',
  'Reload project': 'Обновить проект',
  'Copying…': 'Копирование…',
  'Retry copy': 'Повторить копирование',
  'Create copy': 'Создать копию',
  'Attach a project': 'Прикрепить проект',
  'Search projects and files…': 'Поиск проектов и файлов…',
  'Search projects and files': 'Поиск проектов и файлов',
  'Pick a project to bring into this chat. Its files stay shared with its other chats.':
    'Выберите проект для этого чата. Его файлы останутся общими с другими его чатами.',
  'Tap a project to open it. Use ⋯ for files, a new chat, renaming and more.':
    'Нажмите на проект, чтобы открыть его. В меню ⋯ — файлы, новый чат, переименование и другое.',
  'Projects in this chat': 'Проекты в этом чате',
  'Attached to this chat': 'Прикреплено к этому чату',
  'New work uses the primary project unless you choose another. Detaching keeps its files.':
    'Новая работа ведётся в основном проекте, если не выбран другой. При откреплении файлы сохраняются.',
  'Reload projects': 'Обновить проекты',
  'No projects attached yet.': 'Прикреплённых проектов пока нет.',
  Open: 'Открыть',
  'Primary project': 'Основной проект',
  'Make primary': 'Сделать основным',
  Detach: 'Открепить',
  'Project files': 'Файлы проекта',
  'New chat': 'Новый чат',
  'All files': 'Все файлы',
  'Search project files': 'Поиск файлов проекта',
  'Search filenames or folders…': 'Поиск по именам файлов и папок…',
  'Show source': 'Показать исходный код',
  'Show preview': 'Показать предпросмотр',
  'Open file': 'Открыть файл',
  'No matching files.': 'Подходящих файлов нет.',
  'No files yet.': 'Файлов пока нет.',
  'Please sign in again.': 'Войдите снова.',
  'Projects could not be loaded. Please retry.': 'Не удалось загрузить проекты. Повторите попытку.',
  'Attached projects could not be loaded. Please retry.':
    'Не удалось загрузить прикреплённые проекты. Повторите попытку.',
  'Project files could not be loaded. Please retry.':
    'Не удалось загрузить файлы проекта. Повторите попытку.',
  'This file could not be opened. Please retry.': 'Не удалось открыть этот файл. Повторите попытку.',
  'This file is too large to preview. Download it from the web Library.':
    'Файл слишком велик для предпросмотра. Скачайте его из веб-версии Медиатеки.',
  'The chat could not be opened. Please retry.': 'Не удалось открыть чат. Повторите попытку.',
  'The new chat could not be opened.': 'Не удалось открыть новый чат.',
  'The site could not be opened. Please retry.': 'Не удалось открыть сайт. Повторите попытку.',
  'Site status could not be loaded.': 'Не удалось загрузить статус сайта.',
  'This project changed. Cancel and reload the list before trying again.':
    'Проект изменился. Отмените действие и обновите список, прежде чем повторять.',
  'Enter a project name of 1–120 characters.': 'Введите название проекта длиной 1–120 символов.',
  'Reload this project before renaming it.': 'Обновите проект, прежде чем переименовывать его.',
  'The project could not be renamed. Please retry.': 'Не удалось переименовать проект. Повторите попытку.',
  'The saved name could not be confirmed. Reload the list.':
    'Не удалось подтвердить сохранение названия. Обновите список.',
  'The project could not be attached. Wait for the current response to finish, then retry.':
    'Не удалось прикрепить проект. Дождитесь окончания ответа и повторите попытку.',
  'The project attachment could not be confirmed. Please retry.':
    'Не удалось подтвердить прикрепление проекта. Повторите попытку.',
  'The project could not be updated. Wait for the current response to finish, then retry.':
    'Не удалось обновить проект. Дождитесь окончания ответа и повторите попытку.',
  'The project change could not be confirmed. Please reload.':
    'Не удалось подтвердить изменение проекта. Обновите данные.',
  'Reload this project before making a copy.': 'Обновите проект, прежде чем делать копию.',
  'This project changed. Reload it before making a copy.':
    'Проект изменился. Обновите его, прежде чем делать копию.',
  'The copy could not be confirmed. Retry the same copy.':
    'Не удалось подтвердить создание копии. Повторите то же копирование.',
} satisfies Translation<typeof libraryProjectTexts>;
