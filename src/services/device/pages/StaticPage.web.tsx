import type { StaticPageProps } from './StaticPage.types';

export function StaticPage({ html, title, onLink }: StaticPageProps) {
  function follow(event: MouseEvent, page: Document) {
    const link = (event.target as Element).closest('a, area');
    if (!link) return;
    // Also without an `href`: a link in a drawing can lead away by `xlink:href`.
    event.preventDefault();
    const href = link.getAttribute('href')?.trim() ?? '';
    if (href.startsWith('#')) page.getElementById(href.slice(1))?.scrollIntoView();
    else if (/^https?:\/\//i.test(href)) onLink(href);
  }

  return (
    <iframe
      title={title}
      // The shared origin lets the app hear of clicks. It is harmless only as long as no script is allowed.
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
