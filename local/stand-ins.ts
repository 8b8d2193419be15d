import type { ForcedAnswer, SeenRequest } from './answers';

interface HeldRequest {
  /** Resolves once a matching request has reached the server. */
  arrived(): Promise<void>;
  /** Lets the waiting requests be answered. Later ones no longer wait. */
  release(): Promise<void>;
}

/** How unit tests and browser tests control the stand-in server. */
export class StandIns {
  constructor(public url: string) {}

  /** Replaces the usual answer: `answer({ match: 'hometiles', status: 503 })`. */
  async answer(answer: ForcedAnswer): Promise<void> {
    await this.call('POST', 'answers', answer);
  }

  /** Removes every answer that `answer` has forced. */
  async answerAsUsual(): Promise<void> {
    await this.call('DELETE', 'answers');
  }

  /**
   * Keeps the matching requests waiting until the test releases them, for a late answer without a fixed delay.
   * They then get the usual answer, or the one given: `hold({ match: 'PUT .*contacts', status: 500 })`.
   */
  async hold(answer: ForcedAnswer): Promise<HeldRequest> {
    const { id } = await this.call<{ id: number }>('POST', 'holds', answer);
    return {
      arrived: () => this.call('GET', `holds/${id}`),
      release: () => this.call('DELETE', `holds/${id}`),
    };
  }

  /** The requests so far. `match` is tested against the method, a space and the URL's path with its query. */
  async requests(match = /./): Promise<SeenRequest[]> {
    const requests = await this.call<SeenRequest[]>('GET', 'requests');
    return requests.filter(({ method, address }) => match.test(`${method} ${address}`));
  }

  /** Replaces the documents of a collection of the cloud database. */
  async putCollection(name: string, documents: object[]): Promise<void> {
    await this.call('PUT', `collections/${name}`, documents);
  }

  /** Restores the data files, and forgets the requests and the forced answers. */
  async reset(): Promise<void> {
    await this.call('POST', 'reset');
  }

  private async call<Answer = void>(method: string, path: string, body?: unknown): Promise<Answer> {
    const headers = { 'Content-Type': 'application/json' };
    const response = await fetch(`${this.url}/local/${path}`, { method, headers, body: JSON.stringify(body) });
    return JSON.parse((await response.text()) || 'null');
  }
}
