import type { Id } from '@api/values';
import type { WashParam, WashParamValues, WashProgramParams } from '@api/washer.records';

/** The option in force of each parameter of a program: its place among those on offer. */
export type Picks = Record<string, number>;

export function ownPicks({ paramsArray }: WashProgramParams): Picks {
  return Object.fromEntries((paramsArray ?? []).map(param => [param.commandName, param.defaultIndex]));
}

/** Whether these are the options that the program came with: then its time is known. */
export function isOwn(program: WashProgramParams, picks: Picks) {
  return Object.entries(ownPicks(program)).every(([name, pick]) => picks[name] === pick);
}

/** The 10 kg drum washer finds its water level itself: the platform takes none, so none can be chosen. */
export function isFixed({ commandName }: WashParam, deviceTypeId: Id) {
  return Number(deviceTypeId) === 9 && commandName === 'wash_waterlevel';
}

/** What is sent for a program with these options. */
export function valuesOf(
  { id, paramsArray }: WashProgramParams,
  picks: Picks,
  deviceTypeId: Id,
): WashParamValues {
  const sent = (paramsArray ?? []).filter(param => !isFixed(param, deviceTypeId));
  return {
    deviceWashModelId: Number(id),
    parameters: Object.fromEntries(
      sent.map(({ commandName, paramProtocolArray }) => [
        commandName,
        paramProtocolArray[picks[commandName]].value,
      ]),
    ),
  };
}
