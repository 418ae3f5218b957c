import type { Api } from '../api';
import type { World } from '../world';

/** The operators who have signed the launcher agreement, by id. Binding a launcher and its income wait for it. */
export class LauncherAgreement {
  readonly signed = new Set<number>();
}

export function launcherAgreement(api: Api, world: World) {
  const { signed } = world.the(LauncherAgreement);
  api.get('device/washing_partner/useProtocol/check', {}, (_, { operator }) => signed.has(operator.id));
  api.post('device/washing_partner/useProtocol/sign', {}, (_, { operator }) => void signed.add(operator.id));
}
