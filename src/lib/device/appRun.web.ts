// Read at load: the router rewrites the address once it has drawn.
const address = location.href;

export const openingAddress = (): string | null => address;

/** A page cannot close its tab, so it empties itself. */
export function exitApp(): void {
  const farewell = document.createElement('p');
  farewell.className = 'notice';
  farewell.textContent = '已退出，可以关闭此页面';
  document.body.replaceChildren(farewell);
}

/** Drawing again would not fetch a screen whose code failed to arrive; loading the page does. */
export const recover = (_redraw: () => void): void => location.reload();
