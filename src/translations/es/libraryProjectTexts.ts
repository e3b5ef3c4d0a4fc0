/*
 * Maps the English texts of the project library to Spanish, from browsing and previewing files to
 * attaching, renaming and copying projects. Each key is the English text itself, so the wording in
 * use doubles as the lookup name. Values are plain strings; where a number belongs, the text
 * carries a {{p0}} marker that has to be replaced before display. Failure messages follow the same
 * pattern as labels and often end with the next step, such as retrying, reloading the list or
 * waiting for the current response.
 */
import type { Translation } from '@/i18n/copy';
import type { libraryProjectTexts } from '@/library/libraryProjectTexts.copy';

/**
 * Keys must keep their exact characters, including the single-character ellipsis "…", the "⋯"
 * symbol and the en dash in "1–120"; only keys that are not valid identifiers need quotes.
 * Singular and plural are separate entries, so with 1 the text is "1 archivo" from '{{p0}} file',
 * and with 3 it is "3 archivos" from '{{p0}} files'. The 1 to 120 limit is written into the
 * message as text, so a different limit needs both key and value changed. The copy messages also
 * distinguish a changed project, which asks for a reload, from an unconfirmed copy, which asks to
 * retry that same copy.
 */
export default {
  Projects: 'Proyectos',
  'See all': 'Ver todo',
  'See all projects': 'Ver todos los proyectos',
  'Saved assets': 'Recursos guardados',
  'Show more': 'Mostrar más',
  'Load more': 'Cargar más',
  Retry: 'Reintentar',
  Cancel: 'Cancelar',
  'No matching projects': 'Ningún proyecto coincide',
  'Your projects will appear here': 'Aquí aparecerán tus proyectos',
  'Untitled project': 'Proyecto sin título',
  '{{p0}} file': '{{p0}} archivo',
  '{{p0}} files': '{{p0}} archivos',
  'Tap to preview files': 'Toca para ver los archivos',
  'Open project': 'Abrir proyecto',
  'Preview files': 'Ver archivos',
  'Visit site': 'Visitar el sitio',
  Attach: 'Adjuntar',
  Attached: 'Adjunto',
  'More options': 'Más opciones',
  'Open latest chat': 'Abrir el último chat',
  'New chat with this project': 'Nuevo chat con este proyecto',
  'Edits stay shared with its other chats.': 'Los cambios se comparten con sus otros chats.',
  'Start a chat with this project': 'Iniciar un chat con este proyecto',
  Files: 'Archivos',
  'Rename project': 'Renombrar proyecto',
  'Project name': 'Nombre del proyecto',
  'Save name': 'Guardar nombre',
  'Make a copy': 'Hacer una copia',
  'Create an independent copy. Edits to either project stay separate.':
    'Crea una copia independiente. Los cambios de cada proyecto quedan separados.',
  'Reload project': 'Recargar proyecto',
  'Copying…': 'Copiando…',
  'Retry copy': 'Reintentar la copia',
  'Create copy': 'Crear copia',
  'Attach a project': 'Adjuntar un proyecto',
  'Search projects and files…': 'Buscar proyectos y archivos…',
  'Search projects and files': 'Buscar proyectos y archivos',
  'Pick a project to bring into this chat. Its files stay shared with its other chats.':
    'Elige un proyecto para traerlo a este chat. Sus archivos siguen compartidos con sus otros chats.',
  'Tap a project to open it. Use ⋯ for files, a new chat, renaming and more.':
    'Toca un proyecto para abrirlo. Usa ⋯ para ver archivos, iniciar un chat, renombrarlo y más.',
  'Projects in this chat': 'Proyectos de este chat',
  'Attached to this chat': 'Adjuntos a este chat',
  'New work uses the primary project unless you choose another. Detaching keeps its files.':
    'El trabajo nuevo usa el proyecto principal salvo que elijas otro. Al desvincularlo se conservan sus archivos.',
  'Reload projects': 'Recargar proyectos',
  'No projects attached yet.': 'Aún no hay proyectos adjuntos.',
  Open: 'Abrir',
  'Primary project': 'Proyecto principal',
  'Make primary': 'Hacer principal',
  Detach: 'Desvincular',
  'Project files': 'Archivos del proyecto',
  'New chat': 'Nuevo chat',
  'All files': 'Todos los archivos',
  'Search project files': 'Buscar en los archivos del proyecto',
  'Search filenames or folders…': 'Buscar archivos o carpetas…',
  'Show source': 'Mostrar el código',
  'Show preview': 'Mostrar la vista previa',
  'Open file': 'Abrir archivo',
  'No matching files.': 'Ningún archivo coincide.',
  'No files yet.': 'Aún no hay archivos.',
  'Please sign in again.': 'Vuelve a iniciar sesión.',
  'Projects could not be loaded. Please retry.': 'No se pudieron cargar los proyectos. Inténtalo de nuevo.',
  'Attached projects could not be loaded. Please retry.':
    'No se pudieron cargar los proyectos adjuntos. Inténtalo de nuevo.',
  'Project files could not be loaded. Please retry.':
    'No se pudieron cargar los archivos del proyecto. Inténtalo de nuevo.',
  'This file could not be opened. Please retry.': 'No se pudo abrir este archivo. Inténtalo de nuevo.',
  'This file is too large to preview. Download it from the web Library.':
    'Este archivo es demasiado grande para previsualizarlo. Descárgalo desde la Biblioteca multimedia en la web.',
  'The chat could not be opened. Please retry.': 'No se pudo abrir el chat. Inténtalo de nuevo.',
  'The new chat could not be opened.': 'No se pudo abrir el nuevo chat.',
  'The site could not be opened. Please retry.': 'No se pudo abrir el sitio. Inténtalo de nuevo.',
  'Site status could not be loaded.': 'No se pudo cargar el estado del sitio.',
  'This project changed. Cancel and reload the list before trying again.':
    'Este proyecto ha cambiado. Cancela y recarga la lista antes de reintentarlo.',
  'Enter a project name of 1–120 characters.': 'Escribe un nombre de proyecto de 1 a 120 caracteres.',
  'Reload this project before renaming it.': 'Recarga este proyecto antes de renombrarlo.',
  'The project could not be renamed. Please retry.': 'No se pudo renombrar el proyecto. Inténtalo de nuevo.',
  'The saved name could not be confirmed. Reload the list.':
    'No se pudo confirmar el nombre guardado. Recarga la lista.',
  'The project could not be attached. Wait for the current response to finish, then retry.':
    'No se pudo adjuntar el proyecto. Espera a que termine la respuesta actual e inténtalo de nuevo.',
  'The project attachment could not be confirmed. Please retry.':
    'No se pudo confirmar que el proyecto se adjuntó. Inténtalo de nuevo.',
  'The project could not be updated. Wait for the current response to finish, then retry.':
    'No se pudo actualizar el proyecto. Espera a que termine la respuesta actual e inténtalo de nuevo.',
  'The project change could not be confirmed. Please reload.':
    'No se pudo confirmar el cambio del proyecto. Recarga la lista.',
  'Reload this project before making a copy.': 'Recarga este proyecto antes de hacer una copia.',
  'This project changed. Reload it before making a copy.':
    'Este proyecto ha cambiado. Recárgalo antes de hacer una copia.',
  'The copy could not be confirmed. Retry the same copy.':
    'No se pudo confirmar la copia. Reintenta la misma copia.',
} satisfies Translation<typeof libraryProjectTexts>;
