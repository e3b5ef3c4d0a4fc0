import { readdirSync } from 'node:fs';
import { join } from 'node:path';

/**
 * The default exports of a folder's files and of its subfolders', in the order of their names. Tests are left
 * out, and so are files without one, which help the others.
 */
export function findExports<Export>(folder: string): Export[] {
  return readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.ts') && !file.endsWith('.test.ts'))
    .sort()
    .flatMap((file) => {
      const module: { default?: Export } = require(join(folder, file));
      return module.default ? [module.default] : [];
    });
}
