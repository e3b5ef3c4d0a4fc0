/*
 * Supplies the Brazilian Portuguese wording for browsing, copying, renaming, attaching and
 * previewing library projects. The English text itself is the property name, so the object works
 * as a flat map from source sentence to translation. Nothing is computed here: entries holding
 * {{p0}} are plain strings, and whoever reads them has to put the value in. Both imports are
 * type-only and vanish when the module is compiled, so loading this translation does not pull in
 * the English source; that source matters only to the type check at the end of the object.
 */
import type { Translation } from '@/i18n/copy';
import type { libraryProjectTexts } from '@/library/libraryProjectTexts.copy';

/**
 * A key must match the English text character for character, punctuation included: 'Search
 * projects and files…' and 'Search projects and files' are two separate entries. Singular and
 * plural are separate entries too, and the choice between them is made by the reader of the map: a
 * p0 of 1 with the first form gives "1 arquivo", a p0 of 3 with the second gives "3 arquivos".
 * Keep {{p0}} spelled exactly so in the value, because a translated or respaced placeholder would
 * no longer be the same token as in the key.
 */
export default {
  Projects: 'Projetos',
  'See all': 'Ver tudo',
  'See all projects': 'Ver todos os projetos',
  'Saved assets': 'Recursos salvos',
  'Show more': 'Mostrar mais',
  'Load more': 'Carregar mais',
  Retry: 'Tentar de novo',
  Cancel: 'Cancelar',
  'No matching projects': 'Nenhum projeto encontrado',
  'Your projects will appear here': 'Seus projetos aparecerão aqui',
  'Untitled project': 'Projeto sem título',
  '{{p0}} file': '{{p0}} arquivo',
  '{{p0}} files': '{{p0}} arquivos',
  'Tap to preview files': 'Toque para ver os arquivos',
  'Open project': 'Abrir projeto',
  'Preview files': 'Ver arquivos',
  'Visit site': 'Visitar o site',
  Attach: 'Anexar',
  Attached: 'Anexado',
  'More options': 'Mais opções',
  'Open latest chat': 'Abrir o último chat',
  'New chat with this project': 'Novo chat com este projeto',
  'Edits stay shared with its other chats.': 'As edições valem também para os outros chats dele.',
  'Start a chat with this project': 'Iniciar um chat com este projeto',
  Files: 'Arquivos',
  'Rename project': 'Renomear projeto',
  'Project name': 'Nome do projeto',
  'Save name': 'Salvar nome',
  'Make a copy': 'Fazer uma cópia',
  'Create an independent copy. Edits to either project stay separate.':
    'Crie uma cópia independente. As edições de cada projeto ficam separadas.',
  'Reload project': 'Recarregar projeto',
  'Copying…': 'Copiando…',
  'Retry copy': 'Copiar de novo',
  'Create copy': 'Criar cópia',
  'Attach a project': 'Anexar um projeto',
  'Search projects and files…': 'Buscar projetos e arquivos…',
  'Search projects and files': 'Buscar projetos e arquivos',
  'Pick a project to bring into this chat. Its files stay shared with its other chats.':
    'Escolha um projeto para trazer a este chat. Os arquivos continuam compartilhados com os outros chats dele.',
  'Tap a project to open it. Use ⋯ for files, a new chat, renaming and more.':
    'Toque em um projeto para abri-lo. Use ⋯ para ver arquivos, iniciar um chat, renomear e mais.',
  'Projects in this chat': 'Projetos deste chat',
  'Attached to this chat': 'Anexados a este chat',
  'New work uses the primary project unless you choose another. Detaching keeps its files.':
    'Novos trabalhos usam o projeto principal, a menos que você escolha outro. Desanexar mantém os arquivos.',
  'Reload projects': 'Recarregar projetos',
  'No projects attached yet.': 'Ainda não há projetos anexados.',
  Open: 'Abrir',
  'Primary project': 'Projeto principal',
  'Make primary': 'Tornar principal',
  Detach: 'Desanexar',
  'Project files': 'Arquivos do projeto',
  'New chat': 'Novo chat',
  'All files': 'Todos os arquivos',
  'Search project files': 'Buscar nos arquivos do projeto',
  'Search filenames or folders…': 'Buscar arquivos ou pastas…',
  'Show source': 'Mostrar o código',
  'Show preview': 'Mostrar a prévia',
  'Open file': 'Abrir arquivo',
  'No matching files.': 'Nenhum arquivo encontrado.',
  'No files yet.': 'Ainda não há arquivos.',
  'Please sign in again.': 'Entre novamente.',
  'Projects could not be loaded. Please retry.': 'Não foi possível carregar os projetos. Tente novamente.',
  'Attached projects could not be loaded. Please retry.':
    'Não foi possível carregar os projetos anexados. Tente novamente.',
  'Project files could not be loaded. Please retry.':
    'Não foi possível carregar os arquivos do projeto. Tente novamente.',
  'This file could not be opened. Please retry.': 'Não foi possível abrir este arquivo. Tente novamente.',
  'This file is too large to preview. Download it from the web Library.':
    'Este arquivo é grande demais para a prévia. Baixe-o na Biblioteca de mídia na web.',
  'The chat could not be opened. Please retry.': 'Não foi possível abrir o chat. Tente novamente.',
  'The new chat could not be opened.': 'Não foi possível abrir o novo chat.',
  'The site could not be opened. Please retry.': 'Não foi possível abrir o site. Tente novamente.',
  'Site status could not be loaded.': 'Não foi possível carregar o status do site.',
  'This project changed. Cancel and reload the list before trying again.':
    'Este projeto mudou. Cancele e recarregue a lista antes de tentar de novo.',
  'Enter a project name of 1–120 characters.': 'Digite um nome de projeto com 1 a 120 caracteres.',
  'Reload this project before renaming it.': 'Recarregue este projeto antes de renomeá-lo.',
  'The project could not be renamed. Please retry.': 'Não foi possível renomear o projeto. Tente novamente.',
  'The saved name could not be confirmed. Reload the list.':
    'Não foi possível confirmar o nome salvo. Recarregue a lista.',
  'The project could not be attached. Wait for the current response to finish, then retry.':
    'Não foi possível anexar o projeto. Espere a resposta atual terminar e tente novamente.',
  'The project attachment could not be confirmed. Please retry.':
    'Não foi possível confirmar que o projeto foi anexado. Tente novamente.',
  'The project could not be updated. Wait for the current response to finish, then retry.':
    'Não foi possível atualizar o projeto. Espere a resposta atual terminar e tente novamente.',
  'The project change could not be confirmed. Please reload.':
    'Não foi possível confirmar a alteração do projeto. Recarregue a lista.',
  'Reload this project before making a copy.': 'Recarregue este projeto antes de fazer uma cópia.',
  'This project changed. Reload it before making a copy.':
    'Este projeto mudou. Recarregue-o antes de fazer uma cópia.',
  'The copy could not be confirmed. Retry the same copy.':
    'Não foi possível confirmar a cópia. Tente a mesma cópia de novo.',
} satisfies Translation<typeof libraryProjectTexts>;
