/*
 * Provides the Spanish texts for choosing a model: search, categories, filters, attachment limits,
 * favourites and a detail view. Fixed labels are strings grouped by area, while texts containing a
 * count or name are functions that return the finished sentence. Use cases and capabilities pair a
 * short label with a longer sentence. No function formats its argument, so numbers and names
 * appear just as they are passed.
 */
import type { Translation } from '@/i18n/copy';
import type { getModelSelectorCopy } from '@/models/selector/modelSelector.copy';

/**
 * Keys are identifiers and must stay as they are, including the underscores in capabilityDetails
 * such as image_gen. Use cases pair "label" with "description", whereas capabilities pair it with
 * "supported".
 */
export default {
  selector: {
    title: 'Panel de modelos',
    close: 'Cerrar el panel de modelos',
    search: 'Buscar modelos…',
    // The count goes into a plural phrase: 40 gives "Buscar entre los 40 modelos".
    searchAll: (count) => `Buscar entre los ${count} modelos`,
    noFilterResults: 'Ningún modelo coincide con los filtros seleccionados',
    noMatches: 'Ningún modelo coincide con tus filtros',
    noModels: 'No hay modelos disponibles',
    info: 'info',
  },
  sections: {
    best: 'LO MEJOR PARA ESTE CHAT',
    favorites: 'Favoritos',
    recent: 'Usados recientemente',
    other: 'Otros',
  },
  categories: {
    chat: 'Chat',
    image: 'Imagen',
    video: 'Vídeo',
    audio: 'Audio',
    music: 'Música',
  },
  menus: {
    category: (name) => `Categoría de modelos: ${name}`,
    // Spanish uses the singular only for exactly 1: 1 gives "1 modelo", while 0 gives "0 modelos"
    // and 5 gives "5 modelos". The strict comparison means a count passed as the string "1" would
    // take the plural.
    modelCount: (count) => `${count} ${count === 1 ? 'modelo' : 'modelos'}`,
    filters: 'Filtros de capacidades',
    // Putting the number after a colon avoids any agreement with the noun, so 1 and 3 both read
    // correctly.
    activeFilters: (count) => `Filtros de capacidades, activos: ${count}`,
    noProviders: 'No hay proveedores en esta categoría',
  },
  attachments: {
    unnamed: 'Adjunto',
    // Has only a plural form; 3 gives "3 adjuntos".
    several: (count) => `${count} adjuntos`,
    // "Leerlo" refers to one attachment, while the count is how many cannot read it: 2 gives "No
    // pueden leerlo: 2".
    cannotReadIt: (count) => `No pueden leerlo: ${count}`,
    // Same count as in the previous text, but "leerlos" refers to several attachments. The choice
    // between the two depends on the attachments, not on the count.
    cannotReadThem: (count) => `No pueden leerlos: ${count}`,
    cannotReadNote: 'No lee adjuntos, solo texto',
  },
  badges: { default: 'Predeterminado', active: 'Activo' },
  actions: {
    // The name sits mid-sentence and keeps its capitals, since it is inserted without changing
    // case.
    addFavorite: (name) => `Añadir ${name} a favoritos`,
    removeFavorite: (name) => `Quitar ${name} de favoritos`,
    chooseModel: (name) => `Elegir ${name}`,
  },
  detail: {
    back: 'Atrás',
    more: 'más',
    less: 'menos',
    bestFor: 'Ideal para',
    capabilities: 'Capacidades',
    technicalDetails: 'Detalles técnicos',
    contextWindow: 'Ventana de contexto',
    maxOutput: 'Salida máxima',
    inputTypes: 'Tipos de entrada',
    outputTypes: 'Tipos de salida',
    // Adds the unit but no number formatting: "128K" gives "128K tokens", and 128000 gives "128000
    // tokens".
    tokenCount: (size) => `${size} tokens`,
    selectModel: (name) => `Seleccionar ${name}`,
    defaultModel: 'Modelo predeterminado',
  },
  modalities: {
    text: 'Texto',
    image: 'Imagen',
    audio: 'Audio',
    video: 'Vídeo',
    file: 'Archivo',
  },
  useCases: {
    complexAnalysis: {
      label: 'Análisis complejos',
      description: 'Problemas de varios pasos, investigación y razonamiento profundo',
    },
    imageUnderstanding: {
      label: 'Comprensión de imágenes',
      description: 'Analiza fotos, diagramas, capturas y documentos visuales',
    },
    creativeImagery: {
      label: 'Imágenes creativas',
      description: 'Genera arte, ilustraciones y conceptos visuales',
    },
    research: {
      label: 'Investigación en tiempo real',
      description: 'Accede a información en tiempo real y a la actualidad',
    },
    longDocuments: {
      label: 'Documentos largos',
      description: 'Procesa documentos extensos, revisiones de código y artículos de investigación',
    },
    coding: {
      label: 'Programación',
      description: 'Generación de código, depuración y resolución de problemas técnicos',
    },
    generalChat: { label: 'Chat general', description: 'Conversaciones cotidianas y preguntas rápidas' },
    writing: { label: 'Escritura', description: 'Escritura creativa, edición y creación de contenido' },
    toolUse: {
      label: 'Integración de herramientas',
      description: 'Ejecuta funciones, usa API y realiza operaciones estructuradas',
    },
  },
  capabilityDetails: {
    vision: { label: 'Visión', supported: 'Entiende y analiza imágenes, capturas, diagramas y documentos' },
    reasoning: {
      label: 'Razonamiento ampliado',
      supported: 'Razona paso a paso para resolver problemas complejos',
    },
    image_gen: {
      label: 'Generación de imágenes',
      supported: 'Crea imágenes, arte y contenido visual a partir de descripciones',
    },
    video_gen: { label: 'Vídeo', supported: 'Generación de vídeo' },
    audio_output: { label: 'Audio', supported: 'Salida de audio: puede generar voz' },
    web_search: { label: 'Búsqueda web', supported: 'Accede a información de internet en tiempo real' },
    function_calling: {
      label: 'Herramientas y funciones',
      supported: 'Puede usar herramientas externas, API y operaciones estructuradas',
    },
  },
} satisfies Translation<typeof getModelSelectorCopy>;
