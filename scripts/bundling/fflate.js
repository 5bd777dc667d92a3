/** Made into a file of its own before, as the library is a single one. */
export { gunzipSync, zlibSync } from 'fflate';
