/*
 * Brazilian Portuguese texts for attaching photos, files and recipes in the composer, looked up by
 * English wording. Numbers enter through the tokens {{p0}} and {{p1}}, which appear in both key
 * and value.
 */
import type { composerTexts } from '@/chat/composer/composerTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Keep the tokens unchanged in the Portuguese text; with 2 and 5, "{{p0}} de {{p1}} anexados"
 * reads "2 de 5 anexados". The last entry begins with a comma and a space because it continues
 * other text, so that prefix must survive in both key and value.
 */
export default {
  'Choose a source': 'Escolha a origem',
  'Every slot is full': 'Não há mais espaço',
  '1 photo': '1 foto',
  'Up to {{p0}}': 'Até {{p0}}',
  'No slots left': 'Sem espaço',
  '{{p0}} MB max': 'Máx. de {{p0}} MB',
  'Take a photo now, crop before it attaches': 'Tire uma foto agora e recorte antes de anexar',
  'Pick images already on this device': 'Escolha imagens deste dispositivo',
  'Paste a copied image straight into the message': 'Cole uma imagem copiada direto na mensagem',
  '{{p0}} of {{p1}} attached': '{{p0}} de {{p1}} anexados',
  '{{p0}} slots left': 'Espaços restantes: {{p0}}',
  'Remove one to add another': 'Remova um para adicionar outro',
  'Library image': 'Imagem da biblioteca',
  'Library file': 'Arquivo da biblioteca',
  'No recipes found': 'Nenhuma receita encontrada',
  'Try a different search or browse all recipes': 'Tente outra busca ou explore todas as receitas',
  General: 'Geral',
  Projects: 'Projetos',
  'Attach existing files and apps': 'Anexe arquivos e apps existentes',
  ', {{p0}} meetings': ', {{p0}} reuniões',
} satisfies Translation<typeof composerTexts>;
