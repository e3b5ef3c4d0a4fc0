/** HTML that can be inserted without escaping. */
export class Markup {
  constructor(readonly text: string) {}
}

const escapes: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

const toMarkup = (value: unknown): string => {
  if (Array.isArray(value)) return value.map(toMarkup).join('');
  if (value instanceof Markup) return value.text;
  return String(value).replace(/[&<>"']/g, (character) => escapes[character] ?? '');
};

/** Creates HTML from a template, and escapes all values that aren't `Markup`. */
export const html = (texts: TemplateStringsArray, ...values: unknown[]) =>
  new Markup(String.raw({ raw: texts }, ...values.map(toMarkup)));

/** Returns a page in the app's colours, for the few pages that the local service shows itself. */
export const page = (title: string, content: Markup) =>
  html`<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${title}</title>
<style>
  body { margin: 10vh auto; max-width: 46rem; padding: 0 1.5rem; font: 1rem/1.6 system-ui, sans-serif;
    color: #231d18; background: #efe9e1; }
  form { display: grid; gap: 1rem; max-width: 22rem; }
  label { display: grid; gap: .25rem; }
  input, button { font: inherit; padding: .7rem 1rem; border-radius: .7rem; border: 1px solid #cfc6ba; }
  button { cursor: pointer; color: #fff; background: #b05a38; border-color: transparent; }
  button.quiet { color: inherit; background: none; border-color: #cfc6ba; }
  dt { margin-top: .6rem; font-size: .9rem; font-weight: 600; }
  dd { margin-left: 1.5rem; white-space: pre-line; }
  /* Hides the title if the content has a heading of its own. */
  body > h1:first-of-type:has(~ h1) { display: none; }
</style>
<h1>${title}</h1>
${content}
</html>`.text;
