/** The stand-in's own words speak the language of the device, which is Chinese or else English. */
export const inLanguage = <Words>(english: Words, chinese: Words): Words =>
  document.documentElement.lang.startsWith('zh') ? chinese : english;
