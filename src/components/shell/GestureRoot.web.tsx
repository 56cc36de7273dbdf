// Nothing in the browser build needs the gesture library, which would weigh on the first screen.
export { Fragment as GestureRoot } from 'react';
