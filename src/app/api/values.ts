/** Plain numbers and texts whose unit or form could be mistaken, named once for all records. */

/** An id as the platform issues it. It travels as text or as number, so compare ids by their text. */
export type Id = string | number;

/** Money in fen, a hundredth of a yuan: `toFen` makes it of a typed amount, the pipe `yuan` shows it. */
export type Fen = number;

/** Money in yuan. */
export type Yuan = number;

/** A moment since the epoch, or a length of time. The pipe `timeFormat` takes it for seconds unless it is told "ms". */
export type Milliseconds = number;

/** A moment since the epoch, or a length of time. */
export type Seconds = number;

/** 1 yes, 0 no. */
export type Flag = 0 | 1;
