/*
 * Takes a form definition as JSON text or as an object, compiles the scripts in it and puts its
 * model and fields on a receiver. The walk goes down from the top, swaps each serialized function
 * for a compiled one in place, and builds the path to it for the log. The receiver and then the
 * global data service get the result only after the whole walk, so a script that fails leaves both
 * as they were. A value without a model record and a list of fields is replaced by an empty
 * default.
 */
import { Injectable, inject } from '@angular/core';
import { Logger } from '@core/logging/logger';
import { EFormsGlobalDataService } from './eforms-global-data-service';
import { type AnyFunction, guard, ownKeys, parse, read, write } from './interpreter/guard';
import { compileScript } from './interpreter/interpreter';
import { dropForbiddenMembers } from './secured-field';
import { type Row, isRecord, toText } from './script-values';

interface Definition {
  model: Row;
  fields: unknown[];
}

export interface SerializedFunction {
  argumentNames: unknown[];
  body: string;
}

/** The answers come back from saved drafts as free JSON, so nothing in them is ever taken for a script. */
const ANSWERS = 'definition.model.ef';

const DEFAULT_TABLES = 'services paysInsCode paysIsoCode servicesForSigning oa territoires csssSoins csssAgences'.split(
  ' ',
);
const DEFAULT_TEXTS = `_titNNat _titNom _titPrenom _titDateNaissYYYYMMDD _titCSex _titFede _titTerr _titNufe _ct1 _ct2
  _titNSoc _mainAdrStreet _mainAdrHouseNumber _mainAdrNumberBox _mainAdrZipCode _mainAdrLocalityFr _mainAdrLand
  _titContactEmail _titContactPhone _titContactMobile _titContactFax _titNat`.split(/\s+/);

/** Turns the serialized functions of a form definition into functions, and installs the definition. */
@Injectable({ providedIn: 'root' })
export class EFormsConfigurationService {
  constructor(private readonly globalData: EFormsGlobalDataService = inject(EFormsGlobalDataService)) {}

  /** Sets `model` and `fields` of the receiver. A script that does not compile throws before anything is installed. */
  parseFormConfiguration(definition: unknown, receiver: object): void {
    // An object is used as it is, so its scripts are replaced in the caller's own object. Bad JSON
    // throws here, before anything has changed.
    const given: unknown = typeof definition === 'string' ? parse(definition) : definition;
    const { model, fields } = isDefinition(given) ? given : defaultDefinition();
    if (isDefinition(given)) {
      dropForbiddenMembers(given);
      this.parseFunctionProperties(given, receiver);
    }
    write(receiver, 'model', model);
    write(receiver, 'fields', fields);
    this.globalData.setGlobalDataFromConfiguration({ model });
  }

  isObject(value: unknown): boolean {
    return isRecord(value);
  }

  parseSerializedFunction({ argumentNames, body }: SerializedFunction, receiver: object): AnyFunction {
    // A condition that is a mere text shares variables with these functions, and knows only the options of its form.
    const { options } = receiver as { options?: object };
    // holdsFunction checks that the names form a list, not that each one is a text, so each is
    // converted here.
    return compileScript(Array.from(argumentNames, toText), toText(body), receiver, options);
  }

  parseFunctionProperties(node: Row, receiver: object): void {
    this.walk(node, receiver, 'definition');
  }

  private walk(node: Row, receiver: object, place: string): void {
    for (const key of ownKeys(node)) {
      const here = `${place}.${key}`;
      // The answers count as undefined, which fits no branch below, so the walk neither enters nor
      // changes them.
      const value = here === ANSWERS ? undefined : read(node, key);
      if (Array.isArray(value)) {
        // A script that is itself an item stays data: the walk enters it and finds under
        // eFormsSerializedFunction a plain record with a body, not a wrapper around one.
        value.map(guard).forEach((item, index) => isRecord(item) && this.walk(item, receiver, `${here}[${index}]`));
      } else if (holdsFunction(value)) {
        // Tested before isRecord, since the wrapper is a record too and would otherwise be entered
        // instead of replaced.
        write(node, key, this.compileAt(here, value.eFormsSerializedFunction, receiver));
      } else if (isRecord(value)) {
        this.walk(value, receiver, here);
      }
    }
  }

  private compileAt(place: string, serialized: SerializedFunction, receiver: object): AnyFunction {
    try {
      return this.parseSerializedFunction(serialized, receiver);
    } catch (failure) {
      // The place is known here but not to the compiler. Throwing again stops
      // parseFormConfiguration before it writes to the receiver.
      Logger.failure(`EFormsConfigurationService - the script at ${place} does not compile`, failure);
      throw failure;
    }
  }
}

function isDefinition(value: unknown): value is Definition & Row {
  return isRecord(value) && isRecord(own(value, 'model')) && Array.isArray(own(value, 'fields'));
}

function holdsFunction(value: unknown): value is { eFormsSerializedFunction: SerializedFunction } {
  const serialized = own(value, 'eFormsSerializedFunction');
  return typeof own(serialized, 'body') === 'string' && Array.isArray(own(serialized, 'argumentNames'));
}

/**
 * Gives undefined for anything but a record, so calls can be chained without checks between them,
 * and inherited members don't count.
 */
function own(record: unknown, key: string): unknown {
  return isRecord(record) && Object.hasOwn(record, key) ? record[key] : undefined;
}

/**
 * Built anew at each call, so two receivers never share a list that a script may fill.
 */
function defaultDefinition(): Definition {
  return {
    model: {
      tables: Object.fromEntries(DEFAULT_TABLES.map(name => [name, []])),
      ef: { ...Object.fromEntries(DEFAULT_TEXTS.map(key => [key, ''])), _titFamily: [] },
    },
    fields: [],
  };
}
