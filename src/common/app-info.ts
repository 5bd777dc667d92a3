/** What the application calls itself; the live socket announces the canvas version. */
export const AppInfo = {
  name: 'plim',
  displayName: 'PlimForPad',
  canvasVersion: '2.1.0',
} as const;
