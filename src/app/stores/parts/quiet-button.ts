import type { ButtonStyle } from '@ui/buttons/norvubutton.component';

/** The look of an action button beside the main one. */
export const QUIET_BUTTON: ButtonStyle = {
  backgroundColor: 'var(--surface)',
  color: 'var(--accent)',
  borderColor: 'var(--accent)',
};
