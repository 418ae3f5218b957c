import type { ButtonStyle } from './norvubutton.component';

/** For the second choice beside the standard action. */
export const QUIET_BUTTON: ButtonStyle = {
  backgroundColor: 'var(--surface)',
  color: 'var(--accent)',
  borderColor: 'var(--accent)',
};

/** For what ends or deletes something. */
export const RED_BUTTON: ButtonStyle = {
  backgroundColor: 'var(--danger)',
  borderColor: 'var(--danger)',
};

/** The same at the end of a page that is about something else. */
export const QUIET_RED_BUTTON: ButtonStyle = {
  backgroundColor: 'var(--surface)',
  color: 'var(--danger)',
  borderColor: 'var(--danger)',
};
