/** A file in the composer, before it is uploaded. */
export type PendingAttachment = {
  id: string;
  type: 'image' | 'document';
  /** On the device. Only a file that the library hands over has a web address, until it has been fetched. */
  uri: string;
  name: string;
  mimeType: string;
  /** In bytes, when known. */
  size?: number;
};

/** It came with a recipe, whose prompt names it. */
export const isRecipeFile = ({ id }: PendingAttachment) => id.startsWith('recipe-');
