/** The toasts that ask to join a presentation, and to follow somebody. */
export const PRESENTATION_TOAST = 'presentation-toast';
export const CALL_TOAST = 'call-to-me-toast';
