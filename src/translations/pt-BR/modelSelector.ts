/*
 * Supplies the Brazilian Portuguese copy for choosing a model: search, sections, category menus,
 * attachment warnings, badges and a detail view. Fixed labels are plain strings, while texts that
 * depend on a count or a model name are functions returning the finished sentence. Those functions
 * keep no state and insert their arguments as received, so number formatting and name choice
 * belong to the caller. Nested property names are identifiers shared with the English copy and
 * must not be translated.
 */
import type { Translation } from '@/i18n/copy';
import type { getModelSelectorCopy } from '@/models/selector/modelSelector.copy';

/**
 * Entries under useCases pair a label with a description, while those under capabilityDetails pair
 * a label with supported, the sentence for a model that has the capability. Capability names such
 * as image_gen keep their underscores, unlike the camel-case names elsewhere in the object.
 */
export default {
  selector: {
    title: 'Painel de modelos',
    close: 'Fechar o painel de modelos',
    search: 'Buscar modelos…',
    searchAll: (count) => `Buscar em todos os ${count} modelos`,
    noFilterResults: 'Nenhum modelo corresponde aos filtros selecionados',
    noMatches: 'Nenhum modelo corresponde aos seus filtros',
    noModels: 'Nenhum modelo disponível',
    info: 'info',
  },
  sections: {
    best: 'MELHORES PARA ESTE CHAT',
    favorites: 'Favoritos',
    recent: 'Usados recentemente',
    other: 'Outros',
  },
  categories: {
    chat: 'Chat',
    image: 'Imagem',
    video: 'Vídeo',
    audio: 'Áudio',
    music: 'Música',
  },
  menus: {
    // The colon keeps the phrase free of gender agreement, so both 'Imagem' and 'Vídeo' fit after
    // it.
    category: (name) => `Categoria de modelos: ${name}`,
    // Only exactly 1 takes the singular: 1 gives "1 modelo", while 0 and 5 give "0 modelos" and "5
    // modelos".
    modelCount: (count) => `${count} ${count === 1 ? 'modelo' : 'modelos'}`,
    filters: 'Filtros de capacidade',
    // Putting the count after a colon avoids a singular and plural branch.
    activeFilters: (count) => `Filtros de capacidade, ativos: ${count}`,
    noProviders: 'Nenhum provedor nesta categoria',
  },
  attachments: {
    unnamed: 'Anexo',
    // Has only a plural form, so it suits counts of two or more, such as "3 anexos".
    several: (count) => `${count} anexos`,
    // The pronoun lo stands for a single attachment; count is what follows the colon and does not
    // change the verb, so 4 reads "Não conseguem lê-lo: 4".
    cannotReadIt: (count) => `Não conseguem lê-lo: ${count}`,
    // Counterpart of cannotReadIt for more than one attachment; the caller picks between them,
    // since count does not select the pronoun.
    cannotReadThem: (count) => `Não conseguem lê-los: ${count}`,
    cannotReadNote: 'Não lê anexos, só texto',
  },
  badges: { default: 'Padrão', active: 'Ativo' },
  actions: {
    // Unlike the bare favorites heading, this names the model, which keeps the action
    // distinguishable when several models are listed.
    addFavorite: (name) => `Adicionar ${name} aos favoritos`,
    removeFavorite: (name) => `Remover ${name} dos favoritos`,
    chooseModel: (name) => `Escolher ${name}`,
  },
  detail: {
    back: 'Voltar',
    more: 'mais',
    less: 'menos',
    bestFor: 'Ideal para',
    capabilities: 'Capacidades',
    technicalDetails: 'Detalhes técnicos',
    contextWindow: 'Janela de contexto',
    maxOutput: 'Saída máxima',
    inputTypes: 'Tipos de entrada',
    outputTypes: 'Tipos de saída',
    // Any abbreviation or digit grouping must already be in size: '128K' gives "128K tokens".
    tokenCount: (size) => `${size} tokens`,
    selectModel: (name) => `Selecionar ${name}`,
    defaultModel: 'Modelo padrão',
  },
  modalities: {
    text: 'Texto',
    image: 'Imagem',
    audio: 'Áudio',
    video: 'Vídeo',
    file: 'Arquivo',
  },
  useCases: {
    complexAnalysis: {
      label: 'Análises complexas',
      description: 'Problemas de várias etapas, pesquisa e raciocínio profundo',
    },
    imageUnderstanding: {
      label: 'Compreensão de imagens',
      description: 'Analise fotos, diagramas, capturas de tela e documentos visuais',
    },
    creativeImagery: {
      label: 'Imagens criativas',
      description: 'Gere artes, ilustrações e conceitos visuais',
    },
    research: {
      label: 'Pesquisa em tempo real',
      description: 'Acesse informações em tempo real e acontecimentos atuais',
    },
    longDocuments: {
      label: 'Documentos longos',
      description: 'Processe documentos extensos, revisões de código e artigos científicos',
    },
    coding: {
      label: 'Programação',
      description: 'Geração de código, depuração e solução de problemas técnicos',
    },
    generalChat: { label: 'Chat geral', description: 'Conversas do dia a dia e perguntas rápidas' },
    writing: { label: 'Escrita', description: 'Escrita criativa, edição e criação de conteúdo' },
    toolUse: {
      label: 'Integração com ferramentas',
      description: 'Execute funções, use APIs e faça operações estruturadas',
    },
  },
  capabilityDetails: {
    vision: {
      label: 'Visão',
      supported: 'Entende e analisa imagens, capturas de tela, diagramas e documentos',
    },
    reasoning: {
      label: 'Raciocínio estendido',
      supported: 'Raciocina passo a passo para resolver problemas complexos',
    },
    image_gen: {
      label: 'Geração de imagens',
      supported: 'Cria imagens, artes e conteúdo visual a partir de descrições',
    },
    video_gen: { label: 'Vídeo', supported: 'Geração de vídeo' },
    audio_output: { label: 'Áudio', supported: 'Saída de áudio: pode gerar fala' },
    web_search: { label: 'Busca na web', supported: 'Acessa informações da internet em tempo real' },
    function_calling: {
      label: 'Ferramentas e funções',
      supported: 'Pode usar ferramentas externas, APIs e operações estruturadas',
    },
  },
} satisfies Translation<typeof getModelSelectorCopy>;
