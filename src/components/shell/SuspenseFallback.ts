// Stands in for the router's own in the browser build: see metro.config.js.
export { PaneSpinner as SuspenseFallback } from './PaneSpinner';
