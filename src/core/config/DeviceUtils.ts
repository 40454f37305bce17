import { buildInfo } from '@/platform/buildInfo';
import { device } from '@/platform/device';
import { textOf } from '@/core/util/json';

/** The device as every request describes it to the server. */
export interface DeviceHeaderPayload {
  device: string;
  os: string;
  brand: string;
  manufacturer: string;
  apiLevel: number | null;
  totalMemoryGB: number | null;
  buildVersion: string;
  updateId: string | null;
}

let payload: DeviceHeaderPayload | undefined;
let header: string | undefined;

export function getDeviceHeaderPayload(): DeviceHeaderPayload {
  payload ??= readDevice();
  return { ...payload };
}

export function getXDeviceHeader(): string {
  header ??= toHeaderText(JSON.stringify(getDeviceHeaderPayload()));
  return header;
}

function readDevice(): DeviceHeaderPayload {
  const facts = device.facts();
  return {
    device: known(facts.modelName),
    os: known(facts.osVersion),
    brand: known(facts.brand),
    manufacturer: known(facts.manufacturer),
    apiLevel: facts.platformApiLevel ?? null,
    totalMemoryGB: inGibibytes(facts.totalMemory),
    buildVersion: known(buildInfo.buildNumber()),
    updateId: buildInfo.runningUpdate().updateId?.trim() || null,
  };
}

function known(value: unknown): string {
  if (typeof value === 'number' && Number.isFinite(value)) return String(value);
  return textOf(value).trim() || 'unknown';
}

const inGibibytes = (bytes: number | null | undefined) =>
  bytes && bytes > 0 ? Math.round((bytes / 1024 ** 3) * 10) / 10 : null;

/** A header carries Latin-1 only, and device names come in every script. As JSON the text stays the same. */
const toHeaderText = (json: string) =>
  json.replace(/[^ -~]/g, (unit) => `\\u${unit.charCodeAt(0).toString(16).padStart(4, '0')}`);
