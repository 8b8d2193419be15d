import type { Expression, Node } from 'acorn';
import { GLOBALS } from './guard';

/** The variables of one run of a function or block, in the order of its `Scope`. */
export interface Frame {
  readonly values: unknown[];
  readonly parent?: Frame;
}

export type Evaluate<T = unknown> = (frame: Frame) => T;
export type Assign = (frame: Frame, value: unknown) => void;

/** How a statement ends, unless it simply runs to its end. */
export interface Jump {
  kind: 'return' | 'break' | 'continue';
  label?: string;
  value?: unknown;
}
export type Execute = Evaluate<Jump | void>;

/** Expressions hold statements and statements hold expressions; each reaches the other through the scope. */
export interface Compiler {
  expression(node: Expression, scope: Scope): Evaluate;
  statements(nodes: Node[], scope: Scope): Execute;
}

/** `fixed` is the name of a function expression inside it: writing to it does nothing. */
export type VariableKind = 'var' | 'let' | 'const' | 'fixed';

interface Variable {
  kind: VariableKind;
  index: number;
  /** How many frames up it lives. */
  distance: number;
}

const UNSET = Symbol('not yet initialised');

/** The names that a function or block declares. A name is looked up once, when the script is compiled. */
export class Scope {
  private readonly variables = new Map<string, Omit<Variable, 'distance'>>();
  private readonly initialValues: unknown[] = [];

  constructor(
    private readonly compiler: Compiler,
    readonly parent?: Scope,
    readonly isStrict: boolean = parent?.isStrict ?? false,
    /** Variables that a script assigns without declaring them. All scripts of the form see them. */
    private readonly shared: Map<string, unknown> = parent?.shared ?? new Map(),
  ) {}

  child(isStrict = false): Scope {
    return new Scope(this.compiler, this, isStrict || this.isStrict);
  }

  expression(node: Node): Evaluate {
    return this.compiler.expression(node as Expression, this);
  }

  statements(nodes: Node[]): Execute {
    return this.compiler.statements(nodes, this);
  }

  /** Gives what sets the variable's first value. If a name is declared twice, the first declaration counts. */
  declare(name: string, kind: VariableKind): Assign {
    if (!this.variables.has(name)) {
      this.variables.set(name, { kind, index: this.initialValues.length });
      this.initialValues.push(kind === 'var' ? undefined : UNSET);
    }
    return this.initializer(name);
  }

  createFrame(parent?: Frame): Frame {
    return { values: this.initialValues.slice(), parent };
  }

  find(name: string): Variable | undefined {
    const own = this.variables.get(name);
    const found = own ? { ...own, distance: -1 } : this.parent?.find(name);
    return found && { ...found, distance: found.distance + 1 };
  }

  exists(name: string): () => boolean {
    return this.find(name) || GLOBALS.has(name) ? () => true : () => this.shared.has(name);
  }

  /** Only a shared variable can be deleted. */
  remover(name: string): () => boolean {
    return this.find(name) || GLOBALS.has(name) ? () => false : () => (this.shared.delete(name), true);
  }

  reader(name: string): Evaluate {
    const variable = this.find(name);
    if (!variable) {
      const value = GLOBALS.get(name);
      return GLOBALS.has(name) ? () => value : () => this.readShared(name);
    }
    const { distance, index } = variable;
    return frame => {
      const value = valuesAt(frame, distance)[index];
      if (value === UNSET) {
        throw new ReferenceError(`Cannot access '${name}' before initialization`);
      }
      return value;
    };
  }

  /** Gives a declared variable its first value. */
  initializer(name: string): Assign {
    const { distance, index } = this.find(name) as Variable;
    return (frame, value) => void (valuesAt(frame, distance)[index] = value);
  }

  writer(name: string): Assign {
    const kind = this.find(name)?.kind;
    if (!kind) {
      return (_, value) => this.writeShared(name, value);
    }
    const checkIsSet = this.reader(name);
    const store = this.initializer(name);
    return (frame, value) => {
      checkIsSet(frame);
      if (kind === 'const') {
        throw new TypeError(`Assignment to the constant '${name}'`);
      }
      if (kind !== 'fixed') {
        store(frame, value);
      }
    };
  }

  private readShared(name: string): unknown {
    if (!this.shared.has(name)) {
      throw new ReferenceError(`${name} is not defined`);
    }
    return this.shared.get(name);
  }

  private writeShared(name: string, value: unknown): void {
    if (GLOBALS.has(name)) {
      throw new TypeError(`A script may not change '${name}'.`);
    }
    if (this.isStrict) {
      this.readShared(name);
    }
    this.shared.set(name, value);
  }
}

function valuesAt(frame: Frame, distance: number): unknown[] {
  let current = frame;
  for (let step = 0; step < distance; step++) {
    current = current.parent as Frame;
  }
  return current.values;
}
