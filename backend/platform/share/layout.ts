/*
 * Wraps markup in the one page frame that the share and legal pages have in common. Callers pass a
 * title and ready markup, and the result is a response with the styles inlined, so the page needs
 * no stylesheet request.
 */
import { escapeHtml, htmlPage } from '../../http/replies.ts';

/**
 * The cover's negative margins and extra 40px undo the article's 20px padding, so it reaches the
 * edges, and the article's hidden overflow rounds its corners. The first link is filled blue and
 * later ones stay pale, so the order of links in the body decides which stands out.
 */
const STYLE = `
  body { margin: 0; background: #F6F7F9; color: #0B1220; font: 15px/1.7 system-ui, sans-serif }
  main { max-width: 36rem; margin: 0 auto; padding: 20px 16px 40px }
  article { background: #FFF; border-radius: 16px; padding: 20px; overflow: hidden; overflow-wrap: anywhere }
  h1 { font-size: 20px; line-height: 1.4; margin: 0 } h2 { font-size: 15px; margin: 24px 0 0 }
  p { margin: 8px 0 0; color: #5A6472 }
  dl { display: flex; justify-content: space-between; gap: 16px; margin: 10px 0 0; padding-top: 10px; border-top: 1px solid #ECEEF2 }
  dd { margin: 0; flex: none; font-weight: 700 }
  header { display: flex; align-items: center; gap: 10px; margin-bottom: 16px; font-weight: 700 }
  header img { border-radius: 8px }
  .cover { display: block; width: calc(100% + 40px); aspect-ratio: 16/10; object-fit: cover; margin: -20px -20px 16px }
  input { box-sizing: border-box; width: 100%; margin-top: 16px; padding: 12px; border: 0; border-radius: 12px; font: inherit; background: #F1F3F6 }
  button { width: 100%; border: 0; font: inherit; cursor: pointer }
  a, button { display: block; margin-top: 12px; padding: 11px; border-radius: 99px; text-align: center; font-weight: 600;
      text-decoration: none; color: #2563FF; background: #EAF0FF }
  a:first-of-type, button:not(.quiet) { margin-top: 24px; color: #FFF; background: #2563FF }`;

/** A page for people outside the app. `head` and `body` are markup: what goes into them is already escaped. */
export function publicPage(page: { title: string; head?: string; body: string; status?: number }) {
  // Only the title is escaped here, so callers pass it raw; escaping it beforehand would show
  // entities in the tab.
  return htmlPage(
    `<html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1">
    <title>${escapeHtml(page.title)}</title>${page.head ?? ''}<style>${STYLE}</style><main>${page.body}</main></html>`,
    page.status,
  );
}
