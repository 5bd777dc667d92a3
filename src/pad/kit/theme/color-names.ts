import { T } from '../../i18n';

/** What is offered for pens and notes. */
const names = {
  '#E84838': 'red',
  '#1586F8': 'blue',
  '#6458EC': 'violet',
  '#28A854': 'green',
  '#FCBD1B': 'yellow',
  '#FFCBC6': 'light-red',
  '#A6D2FF': 'light-blue',
  '#C5BFFF': 'light-violet',
  '#AAF1C2': 'light-green',
  '#FFE297': 'light-yellow',
  '#090909': 'black',
  '#4B4E54': 'dark-gray',
  '#7D8289': 'gray',
  '#C3C6CA': 'light-gray',
  '#FFFFFF': 'white',
  '#AFAFAF': 'gray',
  '#AAFEF8': 'turquoise',
  '#FFB5B5': 'light-red',
  '#A6D8FF': 'light-blue',
  '#FF95C8': 'pink',
  '#939BFF': 'violet',
  '#FFF9B1': 'light-yellow',
  '#D5F692': 'lime',
  '#FFDB5B': 'yellow',
  '#CA86FF': 'purple',
} as const;

/** How a colour is called for those who can't see it; one that its user has mixed, by its code. */
export function nameOfColor(hex: string): string {
  const code = hex.toUpperCase();
  return code in names ? T('color-name', { id: names[code as keyof typeof names] }) : code;
}
