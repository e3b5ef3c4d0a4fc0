/*
 * German wording for projects in the library and in chats: listing, searching, previewing files,
 * attaching, renaming and copying. It is a flat dictionary keyed by the English text, with no
 * functions, so the caller picks the right key and fills in any token. A large part of it consists
 * of error messages that pair what went wrong with the next step, such as retrying, reloading or
 * signing in again.
 */
import type { Translation } from '@/i18n/copy';
import type { libraryProjectTexts } from '@/library/libraryProjectTexts.copy';

/**
 * Singular and plural are separate keys, "{{p0}} file" and "{{p0}} files", so the choice falls
 * before the lookup. Likewise "Search projects and files" exists with and without an ellipsis, and
 * both are needed. Keep "could not be" done apart from "could not be confirmed": the second leaves
 * the outcome open, so its advice is to reload or to repeat the same copy. "Make a copy" and
 * "Create copy" share one German value, so the German text does not identify its key. The range
 * 1–120 is fixed wording and must agree with the length accepted for names.
 */
export default {
  Projects: 'Projekte',
  'See all': 'Alle anzeigen',
  'See all projects': 'Alle Projekte anzeigen',
  'Saved assets': 'Gespeicherte Inhalte',
  'Show more': 'Mehr anzeigen',
  'Load more': 'Mehr laden',
  Retry: 'Wiederholen',
  Cancel: 'Abbrechen',
  'No matching projects': 'Keine passenden Projekte',
  'Your projects will appear here': 'Deine Projekte erscheinen hier',
  'Untitled project': 'Unbenanntes Projekt',
  '{{p0}} file': '{{p0}} Datei',
  '{{p0}} files': '{{p0}} Dateien',
  'Tap to preview files': 'Tippen, um die Dateien anzusehen',
  'Open project': 'Projekt öffnen',
  'Preview files': 'Dateien ansehen',
  'Visit site': 'Website besuchen',
  Attach: 'Anhängen',
  Attached: 'Angehängt',
  'More options': 'Weitere Optionen',
  'Open latest chat': 'Letzten Chat öffnen',
  'New chat with this project': 'Neuer Chat mit diesem Projekt',
  'Edits stay shared with its other chats.': 'Änderungen gelten auch für seine anderen Chats.',
  'Start a chat with this project': 'Chat mit diesem Projekt beginnen',
  Files: 'Dateien',
  'Rename project': 'Projekt umbenennen',
  'Project name': 'Projektname',
  'Save name': 'Namen speichern',
  'Make a copy': 'Kopie erstellen',
  'Create an independent copy. Edits to either project stay separate.':
    'Erstelle eine unabhängige Kopie. Änderungen an den beiden Projekten bleiben getrennt.',
  'Reload project': 'Projekt neu laden',
  'Copying…': 'Wird kopiert…',
  'Retry copy': 'Erneut kopieren',
  'Create copy': 'Kopie erstellen',
  'Attach a project': 'Projekt anhängen',
  'Search projects and files…': 'Projekte und Dateien durchsuchen…',
  'Search projects and files': 'Projekte und Dateien durchsuchen',
  'Pick a project to bring into this chat. Its files stay shared with its other chats.':
    'Wähle ein Projekt für diesen Chat. Seine Dateien bleiben mit seinen anderen Chats geteilt.',
  'Tap a project to open it. Use ⋯ for files, a new chat, renaming and more.':
    'Tippe auf ein Projekt, um es zu öffnen. Unter ⋯ findest du Dateien, einen neuen Chat, Umbenennen und mehr.',
  'Projects in this chat': 'Projekte in diesem Chat',
  'Attached to this chat': 'An diesen Chat angehängt',
  'New work uses the primary project unless you choose another. Detaching keeps its files.':
    'Neue Arbeit nutzt das Hauptprojekt, sofern du kein anderes wählst. Beim Lösen bleiben seine Dateien erhalten.',
  'Reload projects': 'Projekte neu laden',
  'No projects attached yet.': 'Noch keine Projekte angehängt.',
  Open: 'Öffnen',
  'Primary project': 'Hauptprojekt',
  'Make primary': 'Zum Hauptprojekt machen',
  Detach: 'Lösen',
  'Project files': 'Projektdateien',
  'New chat': 'Neuer Chat',
  'All files': 'Alle Dateien',
  'Search project files': 'Projektdateien durchsuchen',
  'Search filenames or folders…': 'Dateinamen oder Ordner suchen…',
  'Show source': 'Quelltext anzeigen',
  'Show preview': 'Vorschau anzeigen',
  'Open file': 'Datei öffnen',
  'No matching files.': 'Keine passenden Dateien.',
  'No files yet.': 'Noch keine Dateien.',
  'Please sign in again.': 'Bitte melde dich erneut an.',
  'Projects could not be loaded. Please retry.':
    'Die Projekte konnten nicht geladen werden. Bitte versuche es erneut.',
  'Attached projects could not be loaded. Please retry.':
    'Die angehängten Projekte konnten nicht geladen werden. Bitte versuche es erneut.',
  'Project files could not be loaded. Please retry.':
    'Die Projektdateien konnten nicht geladen werden. Bitte versuche es erneut.',
  'This file could not be opened. Please retry.':
    'Diese Datei konnte nicht geöffnet werden. Bitte versuche es erneut.',
  'This file is too large to preview. Download it from the web Library.':
    'Diese Datei ist zu groß für eine Vorschau. Lade sie aus der Medienbibliothek im Web herunter.',
  'The chat could not be opened. Please retry.':
    'Der Chat konnte nicht geöffnet werden. Bitte versuche es erneut.',
  'The new chat could not be opened.': 'Der neue Chat konnte nicht geöffnet werden.',
  'The site could not be opened. Please retry.':
    'Die Website konnte nicht geöffnet werden. Bitte versuche es erneut.',
  'Site status could not be loaded.': 'Der Status der Website konnte nicht geladen werden.',
  'This project changed. Cancel and reload the list before trying again.':
    'Dieses Projekt hat sich geändert. Brich ab und lade die Liste neu, bevor du es erneut versuchst.',
  'Enter a project name of 1–120 characters.': 'Gib einen Projektnamen mit 1–120 Zeichen ein.',
  'Reload this project before renaming it.': 'Lade dieses Projekt neu, bevor du es umbenennst.',
  'The project could not be renamed. Please retry.':
    'Das Projekt konnte nicht umbenannt werden. Bitte versuche es erneut.',
  'The saved name could not be confirmed. Reload the list.':
    'Der gespeicherte Name konnte nicht bestätigt werden. Lade die Liste neu.',
  'The project could not be attached. Wait for the current response to finish, then retry.':
    'Das Projekt konnte nicht angehängt werden. Warte, bis die aktuelle Antwort fertig ist, und versuche es erneut.',
  'The project attachment could not be confirmed. Please retry.':
    'Das Anhängen des Projekts konnte nicht bestätigt werden. Bitte versuche es erneut.',
  'The project could not be updated. Wait for the current response to finish, then retry.':
    'Das Projekt konnte nicht aktualisiert werden. Warte, bis die aktuelle Antwort fertig ist, und versuche es erneut.',
  'The project change could not be confirmed. Please reload.':
    'Die Änderung am Projekt konnte nicht bestätigt werden. Bitte lade neu.',
  'Reload this project before making a copy.': 'Lade dieses Projekt neu, bevor du es kopierst.',
  'This project changed. Reload it before making a copy.':
    'Dieses Projekt hat sich geändert. Lade es neu, bevor du es kopierst.',
  'The copy could not be confirmed. Retry the same copy.':
    'Die Kopie konnte nicht bestätigt werden. Wiederhole dieselbe Kopie.',
} satisfies Translation<typeof libraryProjectTexts>;
