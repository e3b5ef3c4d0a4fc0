/*
 * Brazilian Portuguese copy for a canvas editor and a recipe builder, checked directly against
 * SecondarySurfacesCopy. The canvas part covers links, tabs, diagrams and writing prompts; the
 * recipe part covers icons, prompt improvement and ready-made templates. Template identifiers such
 * as 'blog-writer' are quoted because of their hyphens and stay in English, while the name and
 * description inside are what gets translated.
 */
import type { SecondarySurfacesCopy } from '@/i18n/secondarySurfaces.copy';

export default {
  canvas: {
    add: 'Adicionar',
    addLink: 'Adicionar link',
    removeLink: 'Remover link',
    cancel: 'Cancelar',
    closeTab: 'Fechar aba',
    diagramError: 'Não foi possível desenhar este diagrama',
    renderingDiagram: 'Desenhando o diagrama…',
    writeCode: 'Escreva código…',
    writeMarkdown: 'Escreva em Markdown…',
    // Exactly 1 gives "1 linha"; other counts take the plural, so an empty document counted as 0
    // reads "0 linhas".
    lineCount: (count) => `${count} ${count === 1 ? 'linha' : 'linhas'}`,
  },
  recipe: {
    chooseIcon: 'Escolher ícone',
    selectedIcon: 'Ícone selecionado',
    chooseTemplate: 'Escolha um exemplo',
    templateSubtitle: 'Comece com um prompt pronto e deixe-o do seu jeito',
    optimizePrompt: 'Otimizar prompt',
    perfectPrompt: 'Aperfeiçoar prompt',
    preview: 'Forma',
    selection: 'Formato',
    value: 'Quantidade',
    templates: {
      'blog-writer': { name: 'Redator de blog', description: 'Artigos otimizados para busca, no seu tom' },
      'code-reviewer': {
        name: 'Revisor de código',
        description: 'Encontre bugs e formas mais limpas de programar',
      },
      'market-analyst': {
        name: 'Analista de mercado',
        description: 'Concorrentes, tendências e oportunidades',
      },
      'brand-namer': { name: 'Criador de nomes de marca', description: 'Nomes marcantes com slogans' },
      'slack-email-agent': {
        name: 'Do Slack para o e-mail',
        description: 'Resumos por e-mail das mensagens que importam',
      },
      'meeting-summarizer': {
        name: 'Resumo de reuniões',
        description: 'Decisões e tarefas a partir das suas notas',
      },
    },
  },
} satisfies SecondarySurfacesCopy;
