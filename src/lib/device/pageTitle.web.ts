const APP = document.title;
const titles: string[] = [];
let timer: ReturnType<typeof setTimeout>;

/** Waits until the browser is at the page's address, or the title would go to the page before it. */
function drawTitle() {
  clearTimeout(timer);
  timer = setTimeout(() => {
    document.title = [...new Set([titles.at(-1) ?? APP, APP])].join(' · ');
  }, 100);
}

/** Gives the page a title, for the browser's tab, bookmarks and history. Answers how to take it back. */
export function showTitle(title: string): () => void {
  titles.push(title);
  drawTitle();
  return () => {
    titles.splice(titles.lastIndexOf(title), 1);
    drawTitle();
  };
}
