/*
 * Defines the English texts for the library's tabs, files, storage states and full-screen viewer,
 * grouped by where they appear. Callers read them through the getter, as the upload code does with
 * currentCopy. Some texts do more than label the screen: asset.imageAlt also becomes part of the
 * name of a picked photo that has no usable name of its own.
 */
import { defineCopy } from '@/i18n/copy';

/** Texts for the library's files and storage. */
export const getGalleryCopy = defineCopy('gallery', {
  tabs: {
    all: 'All',
    image: 'Images',
    video: 'Videos',
    audio: 'Audio',
    file: 'Files',
    artifact: 'Assets',
  },
  origin: {
    uploaded: 'Uploaded',
    aiGenerated: 'AI-generated',
  },
  empty: {
    title: 'No items yet',
  },
  storage: {
    normal: 'Account storage',
    near: 'Storage almost full',
    full: 'Storage full',
  },
  asset: {
    untitled: 'Untitled asset',
    itemUntitled: 'item',
    imageAlt: 'Library image',
    documentPreviewAlt: 'Library file',
    video: 'Video',
    artifact: 'Artifact',
    songCover: 'Song cover',
  },
  kinds: {
    audio: 'AUDIO',
    video: 'VIDEO',
  },
  status: {
    updating: 'Updating Library',
  },
  actions: {
    cancel: 'Cancel',
  },
  lightbox: {
    previous: 'Previous',
    next: 'Next',
    close: 'Close',
    addToChat: 'Add to chat',
    download: 'Download',
    copyUrl: 'Copy URL',
    delete: 'Delete',
    name: 'Name',
    save: 'Save',
    type: 'Type',
    source: 'Source',
    size: 'Size',
    created: 'Created',
    dimensions: 'Dimensions',
    prompt: 'Prompt',
    unknown: 'Unknown',
  },
  confirmDelete: 'Delete this item from Library? This cannot be undone.',
});

/**
 * Derived from the getter, so a new or renamed key reaches the functions that take these texts.
 */
export type GalleryCopy = ReturnType<typeof getGalleryCopy>;
