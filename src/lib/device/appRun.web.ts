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

/** Loads the page anew, and stores nothing more until then: what this one holds is of a member who has left. */
export function startAnew(): void {
  Storage.prototype.setItem = Storage.prototype.removeItem = () => {};
  location.reload();
}

// A page that the browser kept while another site was shown has missed what happened in other tabs.
addEventListener('pageshow', ({ persisted }) => persisted && startAnew());

/** A page stays up after any error. */
export function outliveErrors(): void {}

/** Drawing again would not fetch a screen whose code failed to arrive; loading the page does. */
export const recover = (_redraw: () => void): void => location.reload();
