import { promotedName } from '@api/price.constants';
import { termsOf } from './appliance-program';

interface Sold {
  price?: number | string;
}

/** What a program usually costs, where another one reads the same: stores may sell it at different prices. */
function usualPrice<Program extends Sold>(
  program: Program,
  programs: Program[],
  nameOf: (program: Program) => string,
) {
  const namesakes = programs.filter(one => nameOf(one) === nameOf(program));
  const prices = new Set(namesakes.map(({ price = 0 }) => Number(price)));
  return prices.size > 1 ? ` 原价${program.price ?? 0}元` : '';
}

/** The name of a washer's program among the others that are promoted. */
export const nameAmong = <Program extends Sold & Parameters<typeof promotedName>[0]>(
  program: Program,
  programs: Program[],
  typeName: string,
) => promotedName(program, typeName) + usualPrice(program, programs, one => promotedName(one, typeName));

/** What a promoted program of an appliance sells, told apart from the others of its name. */
export const termsAmong = <Program extends Sold & Parameters<typeof termsOf>[0] & { workModel: string }>(
  program: Program,
  programs: Program[],
) => termsOf(program) + usualPrice(program, programs, one => `${one.workModel} ${termsOf(one)}`);
