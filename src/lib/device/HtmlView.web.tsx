import type { HtmlViewProps } from './HtmlView.types';

/** They load another page, or give a link its address back. */
const LEADS_AWAY = 'iframe, frame, object, embed, set, animate';

/** The sandbox stops scripts, forms and new windows, but would let a link replace the page inside the frame. */
function withoutLinks(html: string): string {
  const page = new DOMParser().parseFromString(html, 'text/html');
  for (const element of page.querySelectorAll(LEADS_AWAY)) element.remove();
  for (const link of page.querySelectorAll('a, area')) {
    link.removeAttribute('href');
    link.removeAttribute('xlink:href');
  }
  return `<!doctype html>${page.documentElement.outerHTML}`;
}

export function HtmlView({ html, label }: HtmlViewProps) {
  return (
    <iframe
      title={label}
      sandbox=""
      referrerPolicy="no-referrer"
      srcDoc={withoutLinks(html)}
      style={{ flex: 1, minHeight: 0, width: '100%', border: 0 }}
    />
  );
}
