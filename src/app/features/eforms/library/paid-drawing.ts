import { type Provider, type Renderer2, RendererFactory2, inject } from '@angular/core';
import { spendOnForm } from './interpreter/budget';

/** So that a form draws at most 50,000 elements at once. A character costs one step. */
const STEPS_PER_ELEMENT = 200;

/** For the route of the form page: whatever a form has the page draw is paid from its allowance. */
export function providePaidDrawing(): Provider {
  return { provide: RendererFactory2, useFactory: () => payingFactory(inject(RendererFactory2, { skipSelf: true })) };
}

function payingFactory(factory: RendererFactory2): RendererFactory2 {
  const made = new WeakMap<Renderer2, Renderer2>();
  const paying: RendererFactory2 = Object.create(factory);
  paying.createRenderer = (host, type) => {
    const renderer = factory.createRenderer(host, type);
    return made.get(renderer) ?? made.set(renderer, payingRenderer(renderer)).get(renderer)!;
  };
  return paying;
}

function payingRenderer(renderer: Renderer2): Renderer2 {
  const paying: Renderer2 = Object.create(renderer);
  paying.createElement = (name, namespace) => {
    spendOnForm(STEPS_PER_ELEMENT);
    return renderer.createElement(name, namespace);
  };
  paying.setValue = (node, text) => renderer.setValue(node, paid(text));
  paying.setAttribute = (node, name, text, namespace) => renderer.setAttribute(node, name, paid(text), namespace);
  paying.setProperty = (node, name, value) => {
    if (name === 'innerHTML') {
      spendOnForm(STEPS_PER_ELEMENT * (paid(String(value)).match(/<\w/g)?.length ?? 0));
    }
    renderer.setProperty(node, name, paid(value));
  };
  return paying;
}

function paid<T>(value: T): T {
  spendOnForm(typeof value === 'string' ? value.length : 1);
  return value;
}
