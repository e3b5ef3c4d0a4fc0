import { settings } from '@/services/settings';

// The libraries that pages in the canvas use, and the hosts from which pages may load scripts. The first host has the
// libraries.

export const SCRIPT_HOSTS = settings.canvasScriptHosts
  .split(',')
  .map((host) => host.trim().replace(/\/$/, ''));

/** The hashes are those of the npm packages. If a host serves anything else, the browser doesn't run it. */
export const PAGE_LIBRARIES = {
  react: {
    path: '/npm/react@18.3.1/umd/react.production.min.js',
    integrity: 'sha384-DGyLxAyjq0f9SPpVevD6IgztCFlnMF6oW/XQGmfe+IsZ8TqEiDrcHkMLKI6fiB/Z',
  },
  reactDom: {
    path: '/npm/react-dom@18.3.1/umd/react-dom.production.min.js',
    integrity: 'sha384-gTGxhz21lVGYNMcdJOyq01Edg0jhn/c22nsx0kyqP0TxaV5WVdsSH1fSDUf5YJj1',
  },
  babel: {
    path: '/npm/@babel/standalone@7.29.19/babel.min.js',
    integrity: 'sha384-eIaNgxJwKePgDz0S1xs/lEsv4owdT4WJLbncb156899vpPT8SWbg0IdAm28I4pf0',
  },
  mermaid: {
    path: '/npm/mermaid@10.9.8/dist/mermaid.min.js',
    integrity: 'sha384-N3QqR/7q+xm3BGX+CBbNI8AUmRRqcsDzToy+0z1NLDI0QmTKW8zvwLvqulJgk3dP',
  },
  // The full distribution isn't on npm, so there is no package from which to take the hash.
  pyodide: { path: '/pyodide/v0.25.1/full/pyodide.js', integrity: '' },
};

export type PageLibrary = keyof typeof PAGE_LIBRARIES;

export const libraryUrl = (name: PageLibrary) => SCRIPT_HOSTS[0] + PAGE_LIBRARIES[name].path;

export const libraryScript = (name: PageLibrary) =>
  `<script src="${libraryUrl(name)}" integrity="${PAGE_LIBRARIES[name].integrity}" crossorigin="anonymous"></script>`;
