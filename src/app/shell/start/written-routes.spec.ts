import type { Routes } from '@angular/router';
import { readFileSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import ts from 'typescript';
import { hasScreen } from '../links/has-screen';
import { appRoutes } from './app-routes';

const PATH = /^\/?[a-z][\w-]*(\/[\w-]+)*(\?.*)?$/;
const NAVIGATION = /\.navigate(Forward|Back|Root|ByUrl)$/;
/** These take a part of a URL or the name of a page, which need not be a route. */
const NO_NAVIGATION = /^(super|buildAddress)$|\.(startsWith|endsWith|includes|replace|split)$/;
const AREAS = new Set(appRoutes.map(({ path = '' }) => path.split('/')[0]));

const segmentsOf = (address: string) => address.split('?')[0].split('/').filter(Boolean);

/** The call, property or declaration that receives a text, also through `a ? b : c` and `a ?? b`. */
function receiverOf({ parent }: ts.Node): ts.Node {
  const isFallback = ts.isBinaryExpression(parent) && ['??', '||'].includes(parent.operatorToken.getText());
  const passesOn = isFallback || ts.isConditionalExpression(parent) || ts.isParenthesizedExpression(parent);
  return passesOn ? receiverOf(parent) : parent;
}

/** A path counts as a route when it is navigated to, begins with a slash, or lies inside an area of the route table. */
function isRoute(literal: ts.StringLiteralLike): boolean {
  const receiver = receiverOf(literal);
  const callee = ts.isCallExpression(receiver) ? receiver.expression.getText() : '';
  const isJoined = ts.isBinaryExpression(receiver) && receiver.operatorToken.kind === ts.SyntaxKind.PlusToken;
  if (!PATH.test(literal.text) || isJoined || NO_NAVIGATION.test(callee)) {
    return false;
  }
  const [area, screen] = segmentsOf(literal.text);
  return NAVIGATION.test(callee) || literal.text.startsWith('/') || (AREAS.has(area) && !!screen);
}

function routesIn(code: string): string[] {
  const found: string[] = [];
  const visit = (node: ts.Node): void => {
    if (ts.isStringLiteralLike(node) && isRoute(node)) {
      found.push(node.text);
    }
    ts.forEachChild(node, visit);
  };
  visit(ts.createSourceFile('code.ts', code, ts.ScriptTarget.Latest, true));
  return found;
}

async function redirectTargets(routes: Routes, parent = ''): Promise<string[]> {
  const targets = routes.map(async ({ path, redirectTo, children, loadChildren }) => {
    if (typeof redirectTo === 'string') {
      return [redirectTo.startsWith('/') ? redirectTo : `${parent}/${redirectTo}`];
    }
    return redirectTargets(children ?? ((await loadChildren?.()) as Routes | undefined) ?? [], `${parent}/${path}`);
  });
  return (await Promise.all(targets)).flat();
}

async function withoutScreen<T extends { address: string }>(places: T[]): Promise<T[]> {
  const found = await Promise.all(places.map(({ address }) => hasScreen(appRoutes, segmentsOf(address))));
  return places.filter((_, index) => !found[index]);
}

// A mistyped route ends on the default screen of its area, or on the sign-in page, which forgets the member.
describe('The routes written in the code', { timeout: 60_000 }, () => {
  it('all have a screen', async () => {
    const written = readdirSync('src/app', { recursive: true, encoding: 'utf8' })
      .filter(name => name.endsWith('.ts') && !/\.spec\.ts$|^gallery/.test(name))
      .flatMap(file => routesIn(readFileSync(join('src/app', file), 'utf8')).map(address => ({ file, address })));
    expect(written.length).toBeGreaterThan(50);
    // This one back address counts on its area's "**" redirect, and a browser test follows it.
    const exact = written.filter(({ file }) => !file.endsWith('member-file-back-url.ts'));
    expect(await withoutScreen(exact)).toEqual([]);
  });

  it('redirect to screens only', async () => {
    const targets = await redirectTargets(appRoutes);
    expect(targets).toContain('/personal-data/dmg/dmg-details');
    expect(await withoutScreen(targets.map(address => ({ address })))).toEqual([]);
  });

  it.each([
    ["nav.navigateRoot(isKnown ? 'hom' : '/unlock')", ['hom']],
    ["const bar = { defaultBackUrl: '/refund/refunds-list' }", ['/refund/refunds-list']],
    ["goTo('refunds/refund-list')", ['refunds/refund-list']],
    ["nav.navigateForward('/personal-data/sma/stages?from=home')", ['/personal-data/sma/stages?from=home']],
    ["const url = base + '/count'; url.endsWith('/count')", []],
  ])('are checked in %s', async (code, mistyped) => {
    const missing = await withoutScreen(routesIn(code).map(address => ({ address })));
    expect(missing.map(({ address }) => address)).toEqual(mistyped);
  });
});
