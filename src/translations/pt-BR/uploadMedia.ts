/*
 * Provides Brazilian Portuguese text for three kinds of failure: uploads, the camera and API
 * requests. Upload entries mostly come as a title and a message for the same cause, so the two
 * should be edited as a pair. Similar causes, such as rate limits or expired sessions, have
 * separate wording in the upload and API groups, and a change to one does not reach the other.
 */
import type { UploadMediaCopy } from '@/i18n/uploadMedia.copy';

/**
 * Placeholders here use single braces, unlike the {{p0}} style of the sentence-keyed tables.
 * {file} touches the word before it, so its replacement must bring its own leading space or
 * punctuation; with an empty replacement and a maximum of 5, the SVG message reads "menos de 5
 * MB." That wording excludes the limit itself, while "até" in the general size message includes
 * it.
 */
export default {
  upload: {
    signInExpiredTitle: 'O login expirou',
    signInExpiredMessage: 'Entre novamente para enviar arquivos.',
    rateLimitedTitle: 'Envios demais',
    rateLimitedMessage: 'Aguarde alguns segundos e tente novamente.',
    svgTooLargeTitle: 'SVG grande demais',
    svgTooLargeMessage: 'Os SVGs devem ter menos de {maximum} MB{file}.',
    tooLargeTitle: 'Arquivo grande demais',
    tooLargeMessage: 'Os arquivos podem ter até {maximum} MB{file}. Tente compactá-lo ou cortá-lo antes.',
    unsupportedTitle: 'Tipo de arquivo não aceito',
    unsupportedMessage: 'Ainda não aceitamos o formato desse arquivo{file}. Tente {formats}.',
    svgUnreadableTitle: 'Não foi possível ler o SVG',
    invalidSvgMessage:
      'Esse arquivo parece um SVG, mas o conteúdo é inválido{file}. Exporte-o de novo ou use um PNG.',
    unreadableSvgMessage: 'Não foi possível abrir o SVG{file}. Exporte-o de novo ou use um PNG.',
    corruptedTitle: 'O arquivo parece corrompido',
    corruptedMessage: 'O conteúdo do arquivo não corresponde à extensão{file}. Exporte-o ou salve-o de novo.',
    incompleteTitle: 'Envio incompleto',
    incompleteMessage: 'Recebemos o arquivo, mas não o URL de confirmação. Tente novamente.',
    noConnectionTitle: 'Sem conexão',
    noConnectionMessage: 'Verifique sua conexão com a internet e tente novamente.',
    failedTitle: 'Falha no envio',
    serverFailureMessage: 'Algo deu errado do nosso lado. Tente novamente em instantes.',
    retryMessage: 'Tente novamente. Se isso continuar, reinicie o app.',
  },
  camera: {
    frameFailed: 'Não foi possível processar uma imagem da câmera.',
    unavailable: 'A câmera está indisponível.',
    mountFailed: 'Não foi possível iniciar a câmera.',
  },
  api: {
    sessionExpired: 'Sua sessão expirou. Entre novamente.',
    permissionDenied:
      'Você não tem permissão para esta ação. Se sua organização mudou as políticas recentemente, fale com seu administrador.',
    rateLimited: 'Solicitações demais. Aguarde um pouco e tente novamente.',
    serverFailure: 'Algo deu errado do nosso lado. Tente novamente.',
    requestFailed: 'Não foi possível concluir a solicitação. Tente novamente.',
    enterprisePolicyBlocked: 'A política da sua organização não permite esta ação.',
    ssoRequired: 'Sua organização exige login único. Entre novamente com SSO.',
    publicSharingBlocked: 'Sua organização não permite compartilhamento público.',
    unlistedSharingBlocked: 'Sua organização não permite compartilhamento não listado.',
    tenantRateLimited: 'Sua organização atingiu o limite de solicitações. Tente mais tarde.',
  },
} satisfies UploadMediaCopy;
