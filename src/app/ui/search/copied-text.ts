/**
 * What he means by a text that he has typed or copied: without blanks. A mobile from the phone's own calls has invisible marks
 * around it, too, and often its country before it.
 */
export const copiedText = (text: string) => text.replace(/[\s\p{Cf}]/gu, '').replace(/^\+86(?=1\d{10}$)/, '');
