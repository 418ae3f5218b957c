/*
 * Keeps the bank cards of owners in memory and answers the requests that show, bind, change and
 * delete them. Each card carries its owner's id, by which the handlers pick cards and which is
 * stripped before an answer goes out. A new card either takes effect at once or waits in review
 * until a timer of the world settles it. Withdrawals may only use cards in effect.
 */
import type { BankCardRecord, BankCardRequest } from '../../src/app/api/capital.records';
import type { Api } from '../api';
import { refuse } from '../refuse';
import { oneOf, removeRow } from '../rows';
import { SmsCodes } from '../sms-codes';
import { idsFrom, type World } from '../world';

const REVIEW_MS = 24 * 3_600_000;
const CERTIFIED = 4;
const [IN_REVIEW, IN_EFFECT, REJECTED] = [1, 2, 3];

type KeptCard = BankCardRecord & { ownerId: number };

/** The bank cards that owners have bound. The first of an owner is the main card. */
export class BankCards {
  /**
   * The two cards below hold ids 1 and 2, so new ones must start behind them.
   */
  readonly nextId = idsFrom(3);
  readonly all: KeptCard[] = [
    {
      id: 1,
      ownerId: 1,
      approvedStatus: IN_EFFECT,
      card_type: '0',
      real_name: '周明远',
      bank_card: '6222021202041234021',
      bank_name: '中国工商银行',
      card_province: '安徽省',
      card_city: '安庆市',
      isOwner: true,
      bankcard_mobile: '13800000001',
      bankcard_id_no: '',
    },
    {
      id: 2,
      ownerId: 1,
      approvedStatus: IN_EFFECT,
      card_type: '2',
      real_name: '安庆明远洗衣服务有限公司',
      bank_card: '34001628608053007788',
      bank_name: '中国建设银行安庆龙山支行',
      card_province: '安徽省',
      card_city: '安庆市',
      isOwner: false,
      bankcard_mobile: '',
      bankcard_id_no: '',
    },
  ];

  /**
   * Keeps the order of binding, on which the main card rests: when the first is deleted, the next
   * one takes its place.
   */
  of(ownerId: number) {
    return this.all.filter(card => card.ownerId === ownerId);
  }

  inEffect(ownerId: number) {
    return this.of(ownerId).filter(({ approvedStatus }) => approvedStatus === IN_EFFECT);
  }
}

export function bankCards(api: Api, world: World) {
  const cards = world.the(BankCards);
  const codes = world.the(SmsCodes);
  const shown = ({ ownerId: _, ...card }: KeptCard): BankCardRecord => card;
  const needs: (keyof BankCardRequest)[] = ['card_type', 'real_name', 'bank_card', 'bank_name', 'code'];

  api.get('bankCard/getCard', {}, (_, { operator }) => cards.of(operator.id).map(shown)[0]);
  // The index counts only cards in effect, so a card still in review does not push the next one
  // down to vice card.
  api.get('multiple/cards/list', { rights: 'capitalWithdraw' }, (_, { operator }) =>
    cards.inEffect(operator.franchiseeId).map((card, index) => ({ ...shown(card), isViceCard: index > 0 })),
  );

  api.post<BankCardRequest>(
    'bankCard/createCard',
    { rights: 'franchisee', needs },
    (request, { operator }) => {
      const { code, ...card } = request;
      if (operator.certification.authStatus !== CERTIFIED) refuse('请先完成实名认证');
      if (cards.of(operator.id).some(({ bank_card }) => bank_card === card.bank_card))
        refuse('该银行卡已绑定');
      // Checked after the other refusals, so a request that fails for its data never gets as far
      // as its code.
      codes.check(operator.mobile, code);
      const isOwn = card.isOwner || (operator.certification.idAuthType === 1 && card.card_type === '2');
      const approvedStatus = isOwn ? IN_EFFECT : IN_REVIEW;
      const kept: KeptCard = { ...card, id: cards.nextId(), ownerId: operator.id, approvedStatus };
      cards.all.push(kept);
      // The review refuses accounts that end in four zeros.
      const verdict = card.bank_card.endsWith('0000') ? REJECTED : IN_EFFECT;
      // The timer changes the very object that was pushed, so `all` must hold it and not a copy.
      // The verdict is fixed at binding; a number changed during the review does not alter it.
      if (!isOwn) world.later(REVIEW_MS, () => (kept.approvedStatus = verdict));
    },
  );
  api.post<BankCardRequest>(
    'bankCard/updateCard',
    { rights: 'franchisee', needs },
    (request, { operator }) => {
      const { code, ...card } = request;
      // The default is evaluated only when the owner has no card, and then it throws. Otherwise
      // the main card is the one that changes.
      const [bound = refuse('您还没有绑定银行卡')] = cards.of(operator.id);
      codes.check(operator.mobile, code);
      Object.assign(bound, card);
    },
  );
  api.get('bankCard/deleteCard', { rights: 'franchisee', needs: ['cardId'] }, ({ cardId }, { operator }) => {
    // Searched among the operator's own cards, so the id of somebody else's card is not found.
    removeRow(cards.all, oneOf(cards.of(operator.id), 'id', cardId, '银行卡'));
  });
}
