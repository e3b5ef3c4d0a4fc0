// Serves the libraries that canvas pages load from a public CDN, so that these pages also run offline.

import { createReadStream, readFileSync } from 'node:fs';
import { extname, join } from 'node:path';
import type { Area } from '../../core/service';

const PYTHON_FILES = [
  'pyodide.js',
  'pyodide.asm.js',
  'pyodide.asm.wasm',
  'pyodide-lock.json',
  'python_stdlib.zip',
];

/** The folder in `node_modules`, the path on the CDN, and the files that the pages load. */
const LIBRARIES: [folderName: string, address: string, files: string[]][] = [
  ['react18', '/npm/react@VERSION', ['umd/react.production.min.js']],
  ['react-dom18', '/npm/react-dom@VERSION', ['umd/react-dom.production.min.js']],
  ['@babel/standalone', '/npm/@babel/standalone@VERSION', ['babel.min.js']],
  ['mermaid', '/npm/mermaid@VERSION', ['dist/mermaid.min.js']],
  ['pyodide', '/pyodide/vVERSION/full', PYTHON_FILES],
];

const TYPES: Record<string, string> = {
  '.js': 'text/javascript; charset=utf-8',
  '.wasm': 'application/wasm',
  '.json': 'application/json',
  '.zip': 'application/zip',
};

const scriptLibraries: Area = (app) => {
  for (const [folderName, address, files] of LIBRARIES) {
    const folder = join(__dirname, '../../../node_modules', folderName);
    const { version } = JSON.parse(readFileSync(join(folder, 'package.json'), 'utf8'));
    for (const file of files) {
      app.get(`${address.replace('VERSION', version)}/${file}`, (_request, reply) =>
        reply
          .headers({
            'content-type': TYPES[extname(file)],
            'cache-control': 'public, max-age=31536000, immutable',
          })
          .send(createReadStream(join(folder, file))),
      );
    }
  }
};

export default scriptLibraries;
