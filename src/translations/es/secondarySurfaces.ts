/*
 * Holds Spanish labels for the canvas editor and for the recipe builder with its starter
 * templates. Unlike the dictionaries keyed by English sentences, this one uses short identifiers
 * in nested groups, so the nesting has to follow SecondarySurfacesCopy. Template ids such as
 * 'blog-writer' are keys and stay in English; only name and description are translated.
 */
import type { SecondarySurfacesCopy } from '@/i18n/secondarySurfaces.copy';

export default {
  canvas: {
    add: 'Añadir',
    addLink: 'Añadir enlace',
    removeLink: 'Quitar enlace',
    cancel: 'Cancelar',
    closeTab: 'Cerrar pestaña',
    diagramError: 'No se pudo dibujar este diagrama',
    renderingDiagram: 'Dibujando el diagrama…',
    writeCode: 'Escribe código…',
    writeMarkdown: 'Escribe en Markdown…',
    // Only exactly 1 takes the singular, which suits Spanish: 1 gives '1 línea', while 0 gives '0
    // líneas' and 12 gives '12 líneas'.
    lineCount: (count) => `${count} ${count === 1 ? 'línea' : 'líneas'}`,
  },
  recipe: {
    chooseIcon: 'Elegir icono',
    selectedIcon: 'Icono seleccionado',
    chooseTemplate: 'Elige una plantilla',
    templateSubtitle: 'Parte de un prompt ya hecho y hazlo tuyo',
    optimizePrompt: 'Optimizar prompt',
    perfectPrompt: 'Perfeccionar prompt',
    preview: 'Forma',
    selection: 'Formato',
    value: 'Cantidad',
    templates: {
      'blog-writer': {
        name: 'Redactor de blog',
        description: 'Artículos optimizados para buscadores, con tu tono',
      },
      'code-reviewer': {
        name: 'Revisor de código',
        description: 'Encuentra errores y formas más limpias de programar',
      },
      'market-analyst': {
        name: 'Analista de mercado',
        description: 'Competidores, tendencias y oportunidades',
      },
      'brand-namer': { name: 'Creador de nombres de marca', description: 'Nombres memorables con eslóganes' },
      'slack-email-agent': {
        name: 'De Slack al correo',
        description: 'Resúmenes por correo de los mensajes importantes',
      },
      'meeting-summarizer': {
        name: 'Resumen de reuniones',
        description: 'Decisiones y tareas a partir de tus notas',
      },
    },
  },
} satisfies SecondarySurfacesCopy;
