/** Only pages have titles. */
export function usePageTitle(_place: string | false): void {}
