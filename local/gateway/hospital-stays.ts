/*
 * Takes in declarations of hospital stays and keeps them in a list. Completeness is checked first
 * and the family second, so an incomplete declaration gets a 400 whoever it is for.
 */
import type { FastifyInstance } from 'fastify';
import { MAIN } from '../bases';
import { memberOfFamily } from './callers';
import { GatewayFailure } from './failures';

interface Declaration {
  niss: string;
  hospitalization?: Record<string, unknown>;
}

const REQUIRED = ['startDate', 'hospital', 'duration', 'roomType', 'hospitalizationReason', 'accidentDate'];

const received: Declaration[] = [];

/** Declarations of a stay in hospital. */
export async function hospitalStays(app: FastifyInstance): Promise<void> {
  app.post<{ Body: { smaHospitalizationDeclaration?: Declaration } }>(
    `${MAIN}v1/smahospitalizationdeclaration`,
    async request => {
      const declaration = request.body.smaHospitalizationDeclaration;
      // Gives the first empty field in the order of REQUIRED. An empty text, 0 or false counts as
      // empty too, and without a declaration the result is "startDate".
      const missing = REQUIRED.find(field => !declaration?.hospitalization?.[field]);
      if (!declaration || missing) {
        throw new GatewayFailure(400, 'INV_REQUEST', 'A required field is empty', missing);
      }
      memberOfFamily(request, declaration.niss);
      // push returns the new length, which serves as the id: the first entry of an empty list gets
      // 1.
      return { id: app.data.of(received).push(declaration) };
    },
  );
}
