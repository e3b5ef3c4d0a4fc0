/*
 * Brazilian Portuguese texts for choosing how much model effort a reply gets. Labels and hints
 * share the same four level keys, while notices exist just for quality and balanced.
 */
import type { Translation } from '@/i18n/copy';
import type { getEffortCopy } from '@/models/effort/effort.copy';

/**
 * The notice titles repeat the level names from labels, so renaming "Qualidade" or "Equilibrado"
 * means editing both places. routes.count uses a fixed plural, giving "3 modelos" for 3.
 */
export default {
  title: 'Esforço',
  subtitle: 'Quanto trabalho cada resposta deve receber?',
  labels: { savings: 'Economia', balanced: 'Equilibrado', quality: 'Qualidade', custom: 'Personalizado' },
  hints: {
    savings: 'Modelos leves e rápidos, os que menos consomem',
    balanced: 'Modelos capazes para o dia a dia',
    quality: 'Os modelos mais fortes, para as tarefas mais difíceis',
    custom: 'Os modelos que você escolher',
  },
  notice: {
    quality: {
      title: 'O esforço Qualidade está ativado',
      body: 'As respostas vêm dos modelos mais fortes. Elas demoram mais e usam mais da sua cota.',
    },
    balanced: {
      title: 'O esforço Equilibrado está ativado',
      body: 'Os modelos do dia a dia respondem, e um mais forte assume quando a tarefa exige.',
    },
    gotIt: 'Entendi',
    dismiss: 'Dispensar o aviso',
  },
  routes: { count: (count) => `${count} modelos` },
} satisfies Translation<typeof getEffortCopy>;
