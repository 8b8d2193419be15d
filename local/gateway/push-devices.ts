/*
 * Keeps the notification settings of phones, stored by guid. A POST stores a record, while reading
 * the types and changing them with a PUT go through `known` and fail with a 404 if there is none,
 * so the POST has to come first.
 */
import type { FastifyInstance } from 'fastify';
import { MAIN } from '../bases';
import { GatewayFailure } from './failures';

interface PushDevice {
  guid: string;
  deviceName: string;
  pushToken: string;
  pushNotificationTypes: { pushNotificationType: { notificationTypeId: number; enabled: boolean }[] };
}

const devices: Record<string, PushDevice> = {};

/** Which phones get which notifications. */
export async function pushDevices(app: FastifyInstance): Promise<void> {
  interface Call {
    Params: { guid: string };
    Body: { pushNotification: PushDevice };
  }
  const known = (guid: string) => {
    const device = app.data.of(devices)[guid];
    if (!device) {
      throw new GatewayFailure(404, 'UNKNOWN_DEVICE', 'This device is not registered', 'guid');
    }
    return device;
  };
  const address = `${MAIN}v1/mobiledevices/:guid`;

  app.get<Call>(`${address}/pushnotificationtypes`, async ({ params }) => known(params.guid).pushNotificationTypes);
  app.post<Call>(`${address}/pushnotification`, async ({ params, body }) => {
    // The guid in the address is the key, whatever the body says. A second POST replaces the
    // record.
    app.data.of(devices)[params.guid] = body.pushNotification;
    return {};
  });
  app.put<Call>(`${address}/pushnotification`, async ({ params, body }) => {
    // Fields missing from the body keep their values, but `pushNotificationTypes` is replaced as a
    // whole, not merged.
    Object.assign(known(params.guid), body.pushNotification);
    return {};
  });
}
