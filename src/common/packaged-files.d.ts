/** Importing a file that is no script gives the bundler's number or address for it. */
declare module '*.ftl' {
  const file: import('#native/device/packaged-file').PackagedFile;
  export default file;
}

/** The text of a file, built into the script. */
declare module '*?raw' {
  const text: string;
  export default text;
}

declare module '*?url' {
  const address: string;
  export default address;
}
