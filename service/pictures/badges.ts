/*
 * Builds a square SVG with up to two initials on a color that follows from the id alone, so a
 * changed name keeps its color.
 */
import { escapeHtml } from '../http/html';

const COLORS = ['#463FF4', '#0F8A72', '#C2410C', '#B4237A', '#1D6FB8', '#7A5AF8', '#3F6212'];

/**
 * For "ab" the sum is 97 + 98 = 195, and 195 % 7 = 6 picks the last color.
 */
function colorOf(id: string): string {
  let sum = 0;
  for (const letter of id) sum += letter.charCodeAt(0);
  return COLORS[sum % COLORS.length] ?? '#463FF4';
}

const initials = (name: string) =>
  name
    .split(/\s+/)
    .map((word) => [...word][0] ?? '')
    .slice(0, 2)
    .join('')
    .toUpperCase();

/** A square with initials, for people without a picture and for workspaces. */
export const badge = (id: string, name: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="160" height="160" viewBox="0 0 160 160">
<rect width="160" height="160" fill="${colorOf(id)}"/>
<text x="80" y="102" text-anchor="middle" font-family="'Fira Sans', system-ui, sans-serif" font-size="64" font-weight="500" fill="#fff">${escapeHtml(initials(name))}</text>
</svg>`;
