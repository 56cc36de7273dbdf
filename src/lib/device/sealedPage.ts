const POLICY = "frame-src 'none'; form-action 'none'";

/**
 * A page that shows another, written by someone else, without letting it do more: its scripts do not run, its forms are
 * not sent, and a pressed link opens nothing, since it asks for a new window.
 */
export const sealedPage = (html: string) => `<!doctype html>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1">
<meta http-equiv="Content-Security-Policy" content="${POLICY}">
<iframe sandbox style="position: fixed; top: 0; left: 0; width: 100%; height: 100%; border: 0" srcdoc="${`<base target="_blank">${html}`.replaceAll('&', '&amp;').replaceAll('"', '&quot;')}"></iframe>`;
