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

/** Until the new page is here, this one stores nothing more: what it holds is no longer of the member signed in. */
export function startAnew(): void {
  Storage.prototype.setItem = Storage.prototype.removeItem = () => {};
  location.reload();
}

// Kept aside by the browser while another site was shown, a page has heard nothing of the other tabs.
addEventListener('pageshow', ({ persisted }) => persisted && startAnew());

/** A page stays up after any error. */
export function outliveErrors(): void {}

/** Drawing again would not fetch a screen whose code failed to arrive; loading the page does. */
export const recover = (_redraw: () => void): void => location.reload();
