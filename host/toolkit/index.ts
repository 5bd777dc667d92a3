/**
 * The toolkit as the script sees it in a browser page: as on the device that the page stands for.
 */
export * from './libraries';
export { Platform } from './platform';
