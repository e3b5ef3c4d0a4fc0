/** The page that runs the captcha's widget. Its messages and functions are used by stores/turnstile.ts. */
export const createTurnstilePage = (siteKey: string, host: string) => `<!doctype html>
<html>
<head>
<meta name="viewport" content="width=device-width, initial-scale=1">
<style>html, body { margin: 0; background: transparent }</style>
<script>{
const post = (type, details) => window.ReactNativeWebView?.postMessage(JSON.stringify({ type, ...details }));
const fail = (reason) => post('error', { reason });
let widget;

window.__onTurnstileLoad = () => {
  if (widget !== undefined) return;
  try {
    widget = turnstile.render('#widget', {
      sitekey: ${quote(siteKey)},
      action: 'password_auth',
      appearance: 'interaction-only',
      execution: 'execute',
      theme: 'dark',
      callback: (token) => post('token', { token }),
      'before-interactive-callback': () => post('interactive'),
      'after-interactive-callback': () => post('interactive-done'),
      'error-callback': (code) => fail(String(code || 'error')),
      'expired-callback': () => fail('expired'),
    });
    post('ready');
  } catch {
    fail('render');
  }
};
window.__turnstileExecute = () => {
  if (widget === undefined) return fail('not_ready');
  try {
    turnstile.reset(widget);
    turnstile.execute(widget);
  } catch {
    fail('execute');
  }
};
window.__turnstileReset = () => {
  try {
    if (widget !== undefined) turnstile.reset(widget);
  } catch {}
};
// In a browser the widget's code is still there when the user comes back to the form.
if (window.turnstile) window.__onTurnstileLoad();
}</script>
<script async src="${host}/turnstile/v0/api.js?onload=__onTurnstileLoad&amp;render=explicit"></script>
</head>
<body><div id="widget"></div></body>
</html>`;

/** Returns the text as a string for a script. Nothing in it can end the script's element. */
const quote = (text: string) => JSON.stringify(text).replaceAll('<', '\\u003c');
