import { askForPress } from '../input/askForPress';
import { cropToSquare } from '../media/browserImages';
import { convertHeifPhotos } from '../media/readableImage';
import { describeFile } from './browserFiles';
import type { PickDocuments, PickPhotos, RecoverPhotos, TakePhoto } from './pickers.types';

/** Lets the user pick photos and files in browsers. Converts HEIC photos, which not every AI model can read. */

export const reportsCancelledPick = false;

export const pickPhotos: PickPhotos = async ({ limit = 1, ...options } = {}) => {
  if (limit < 1) return [];
  return readPhotos(await chooseFiles({ accept: 'image/*', multiple: limit > 1 }), options);
};

export const takePhoto: TakePhoto = async (options = {}) =>
  readPhotos(await chooseFiles({ accept: 'image/*', capture: 'environment' }), options);

export const recoverPhotos: RecoverPhotos = async () => [];

export const pickDocuments: PickDocuments = async ({ types = [], multiple = false } = {}) => {
  const accepted = types.filter((type) => type !== '*/*');
  // Windows has no type for Markdown files.
  if (accepted.includes('text/markdown')) accepted.push('.md', '.markdown');
  const files = await chooseFiles({ accept: accepted.join(), multiple });
  return convertHeifPhotos(await Promise.all(files.map((file) => describeFile(file.name, file))));
};

function chooseFiles({
  accept,
  multiple = false,
  capture,
}: {
  accept: string;
  multiple?: boolean;
  capture?: string;
}) {
  const input = Object.assign(document.createElement('input'), {
    type: 'file',
    accept,
    multiple,
    hidden: true,
  });
  if (capture) input.setAttribute('capture', capture);
  // Safari loses track of an input that isn't in the page.
  document.body.append(input);
  return new Promise<File[]>((resolve) => {
    input.addEventListener('change', () => resolve(Array.from(input.files ?? [])));
    input.addEventListener('cancel', () => resolve([]));
    openChooser(input, () => resolve([]));
  }).finally(() => input.remove());
}

/**
 * If the last press was too long ago, `showPicker` throws (unlike `click` in Safari), and this asks for another press.
 */
async function openChooser(input: HTMLInputElement, giveUp: () => void) {
  try {
    input.showPicker();
  } catch {
    if (await askForPress('files')) input.click();
    else giveUp();
  }
}

const readPhotos = async (files: File[], { crop, asPicked }: NonNullable<Parameters<TakePhoto>[0]>) => {
  const photos = await Promise.all(
    files.map(async (file) => {
      // The user may also pick other files. A file without a type may be a photo: some systems don't know HEIC.
      if (file.type && !file.type.startsWith('image/')) throw new Error(`"${file.name}" is no picture`);
      return describeFile(file.name, crop === 'square' ? await cropToSquare(file) : file);
    }),
  );
  return asPicked ? photos : convertHeifPhotos(photos);
};
