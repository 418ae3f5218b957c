/*
 * Takes a franchisee through certification as a person or a company, with the answers and photos
 * held in memory. Registering puts the account at toSign, signing moves it to inReview, and a
 * timer later runs the review, which ends in passed or refused. Progress lives on the account
 * while the answers live in Certificates, so reading a certification merges the two. Resetting
 * drops the answers and puts the account back to none. Apart from that path, an operator can
 * declare one of the listed cases that need no registration.
 */
import type {
  CertificatePhoto,
  CertificationRecord,
  EnterpriseIdentity,
  PersonalIdentity,
} from '../../src/app/api/certification.records';
import { Accounts } from '../accounts/accounts';
import type { Account } from '../accounts/account';
import type { Api } from '../api';
import { ObjectStore } from '../object-store';
import { refuse } from '../refuse';
import type { World } from '../world';

/** Some minutes in place of the one to three days that people need for it. */
const REVIEW_MS = 3 * 60_000;
const State = { none: 0, toSign: 1, inReview: 2, refused: 3, passed: 4 } as const;

/**
 * Clients name a case by its place counted from 1, so reordering these texts changes what a number
 * means.
 */
const CASES = [
  '个人销售自产农副产品、家庭手工业产品',
  '个人利用自己的技能从事依法无须取得许可的便民劳务活动',
  '个人从事零星小额交易活动，年交易额累计不超过10万元',
];

/** What owners have said of themselves, by their id. How far it has come stands in their account. */
export class Certificates {
  readonly all = new Map<number, Partial<CertificationRecord>>();

  constructor(world: World) {
    const { objects } = world.the(ObjectStore);
    const [owner] = world.the(Accounts).all;
    const photo = (name: string, words: string) => {
      const content = Buffer.from(picture(words));
      // The key starts with a slash because uploadIdAuth looks up a URL's pathname, which has one
      // too.
      objects.set(`/oss/certification/${name}.svg`, { type: 'image/svg+xml', content });
      return `oss/certification/${name}.svg`;
    };
    this.all.set(owner.id, {
      name: owner.username,
      idNumber: '34080219850312071X',
      corpName: '安庆明远洗衣服务有限公司',
      corpCode: '91340800MA2N0001X7',
      corpCity: '安徽省安庆市',
      idNumberPicFront: photo('front', '身份证人像面'),
      idNumberPicBack: photo('back', '身份证国徽面'),
      licencePic: photo('licence', '营业执照'),
    });
  }

  /**
   * Hands out the stored object itself, made empty on first use, so callers change the record by
   * writing to the result.
   */
  of({ id }: Account) {
    if (!this.all.has(id)) this.all.set(id, {});
    return this.all.get(id)!;
  }
}

export function certification(api: Api, world: World) {
  const certificates = world.the(Certificates);
  const rights = 'franchisee';

  api.get('commonality/capital/getIdAuth', { rights }, (_, { operator }): CertificationRecord => {
    const { authStatus, idAuthType } = operator.certification;
    return { ...certificates.of(operator), authStatus, type: idAuthType };
  });

  api.post<PersonalIdentity | EnterpriseIdentity>(
    'commonality/capital/registerIdAuth',
    { rights, needs: ['type', 'name', 'idNumber'] },
    ({ type, ...identity }, { operator }) => {
      const { certification: state } = operator;
      // A refused account gets past both checks and may register again.
      if (state.authStatus === State.inReview) refuse('认证信息正在审核中');
      if (state.authStatus === State.passed) refuse('您已通过实名认证，认证信息不可修改');
      // Merging keeps what was stored before, such as uploaded photos, where the new answers lack
      // a field.
      Object.assign(certificates.of(operator), identity);
      Object.assign(state, { authStatus: State.toSign, idAuthType: type });
    },
  );

  api.post<{ uploadKey: CertificatePhoto; imgUrl: string }>(
    'commonality/capital/uploadIdAuth',
    { rights, needs: ['uploadKey', 'imgUrl'] },
    ({ uploadKey, imgUrl }, { operator }) => {
      // The address must be absolute, as URL gets no base here; only its path is looked up.
      if (!world.the(ObjectStore).objects.has(new URL(imgUrl).pathname)) refuse('图片不存在，请重新上传');
      certificates.of(operator)[uploadKey] = imgUrl;
    },
  );

  api.get('commonality/capital/signAgreement', { rights }, (_, { operator }) => {
    const { certification: state } = operator;
    if (state.authStatus !== State.toSign) refuse('没有待签订的协议');
    state.authStatus = State.inReview;
    // The state is checked again when the time is up: after a reset it is none, and the timer then
    // leaves the account alone.
    world.later(REVIEW_MS, () => {
      if (state.authStatus === State.inReview) review(operator, certificates.of(operator));
    });
  });

  api.get('commonality/capital/resetIdAuth', { rights }, (_, { operator }) => {
    operator.certification.authStatus = State.none;
    certificates.all.delete(operator.id);
  });

  api.get('user/noRegistrationRequired', { rights }, () => CASES);
  api.post<{ noRegistrationRequired: number[] }>(
    'user/noRegistrationRequired/register',
    { rights, needs: ['noRegistrationRequired'] },
    ({ noRegistrationRequired: cases }, { operator }) => {
      // Place 1 reads CASES[0]; 0 and 4 find nothing and are refused. The length is tested first
      // because every() is true for an empty list.
      if (!cases.length || !cases.every(place => CASES[place - 1])) refuse('请选择免登情形');
      operator.certification.registerType = 2;
    },
  );
}

/** Refuses an application without all photos; an account that passes bears its certified name. */
function review(operator: Account, record: Partial<CertificationRecord>) {
  const { certification: state } = operator;
  const isCompany = state.idAuthType === 1;
  // For a person the third entry is simply true, so a licence is asked of companies alone.
  const photos = [record.idNumberPicFront, record.idNumberPicBack, !isCompany || record.licencePic];
  state.authStatus = photos.every(Boolean) ? State.passed : State.refused;
  if (state.authStatus !== State.passed) return;
  operator.username = (isCompany ? record.corpName : record.name) ?? operator.username;
  if (isCompany) state.registerType = 2;
}

function picture(words: string) {
  return `<svg xmlns="http://www.w3.org/2000/svg" width="634" height="400"><rect width="100%" height="100%" fill="#dfe9f5"/>
    <text x="50%" y="52%" text-anchor="middle" font-size="40" fill="#4e5266" font-family="Noto Sans CJK SC, sans-serif">${words}</text></svg>`;
}
