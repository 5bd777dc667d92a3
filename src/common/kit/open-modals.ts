import { useEffect } from 'react';

let count = 0;

/** Whether something is open that keeps what lies below out of reach. */
export const isModalOpen = (): boolean => count > 0;

export function useOpenModal(isOpen: boolean): void {
  useEffect(() => {
    if (!isOpen) return;
    count += 1;
    return () => {
      count -= 1;
    };
  }, [isOpen]);
}
