/**
 * Holds the toolbar's colours as lower-case hex texts. The laser's colours are cut from the
 * default ones, so the order of the defaults matters.
 */
export const defaultColors = [
  '#e84838',
  '#1586f8',
  '#6458ec',
  '#28a854',
  '#fcbd1b',
  '#ffcbc6',
  '#a6d2ff',
  '#c5bfff',
  '#aaf1c2',
  '#ffe297',
  '#090909',
  '#4b4e54',
  '#7d8289',
  '#c3c6ca',
  '#ffffff',
] as const;

/**
 * The first five defaults, "#e84838" to "#fcbd1b"; a colour inserted among them pushes the fifth
 * out.
 */
export const laserColors: readonly string[] = defaultColors.slice(0, 5);

export const postItColors = [
  '#ff7969',
  '#69bdff',
  '#8e84ff',
  '#6fe498',
  '#ffd260',
  '#e8e8e8',
  '#73d7dd',
  '#f8bdf5',
  '#d5f692',
  '#ff9962',
] as const;

export const sectionColors = [
  { fill: '#eff7ff', stroke: '#d7ebff' },
  { fill: '#fdf0ef', stroke: '#fadad7' },
  { fill: '#f3f2fd', stroke: '#e0defb' },
  { fill: '#eef8f1', stroke: '#d4eedd' },
  { fill: '#fffaed', stroke: '#feeec6' },
  { fill: '#000000', stroke: '#434343' },
  { fill: '#2d3033', stroke: '#222222' },
  { fill: '#b1b4b8', stroke: '#83888f' },
  { fill: '#ebebeb', stroke: '#c1c1c1' },
  { fill: '#ffffff', stroke: '#e5e5e5' },
] as const;
