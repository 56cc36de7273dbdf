import type { HtmlViewProps } from './HtmlView.types';
import { sealedPage } from './sealedPage';

export function HtmlView({ html, label }: HtmlViewProps) {
  return (
    <iframe
      title={label}
      sandbox=""
      referrerPolicy="no-referrer"
      srcDoc={sealedPage(html)}
      style={{ flex: 1, minHeight: 0, width: '100%', border: 0 }}
    />
  );
}
