import type { StaticPageProps } from './StaticPage.types';

/** Shows HTML from outside, such as a previewed file, without running any scripts. */
export function StaticPage({ html, title, onLink }: StaticPageProps) {
  function follow(event: MouseEvent, page: Document) {
    const link = (event.target as Element).closest('a, area');
    if (!link) return;
    // Also stops links without an `href`, as an SVG may have an `xlink:href`.
    event.preventDefault();
    const href = link.getAttribute('href')?.trim() ?? '';
    if (href.startsWith('#')) page.getElementById(href.slice(1))?.scrollIntoView();
    else if (/^https?:\/\//i.test(href)) onLink(href);
  }

  return (
    <iframe
      title={title}
      // The shared origin lets the app listen to clicks. It is only safe without scripts.
      sandbox="allow-same-origin"
      referrerPolicy="no-referrer"
      srcDoc={html}
      onLoad={({ currentTarget: { contentDocument: page } }) =>
        page?.addEventListener('click', (event) => follow(event, page))
      }
      style={{ flex: 1, width: '100%', border: 'none' }}
    />
  );
}
