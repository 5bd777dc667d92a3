const ID = 'launch-splash';

/** Dark where the device is, and only in a slow start a sign that something is going on. */
const STYLE = `
#${ID} { position: fixed; inset: 0; z-index: 1; display: grid; place-content: center; background: #fff; }
#${ID}::after { content: ''; width: 28px; height: 28px; border: 3px solid #bdbdbd; border-top-color: #463ff4;
  border-radius: 50%; animation: turn 1s linear infinite, appear 0.3s 1s both; }
@media (prefers-color-scheme: dark) { #${ID} { background: #222; } }
@keyframes turn { to { rotate: 1turn; } }
@keyframes appear { from { opacity: 0; } }
`;

/** Covers the page until the application says that it has something to show. */
export function showSplash(): void {
  const splash = document.createElement('div');
  splash.id = ID;
  const style = document.createElement('style');
  style.textContent = STYLE;
  splash.append(style);
  document.body.append(splash);
}

export const hideSplash = () => document.getElementById(ID)?.remove();
