// The JavaScript of phones, as far as it differs from Node's. Their compiler tells what they can't read; what they read
// but don't know fails only when it is called.
import vm from 'node:vm'

const unknown = [
  'Array.fromAsync',
  'Array.prototype.toSorted',
  'FinalizationRegistry',
  'Intl.DisplayNames',
  'Intl.DurationFormat',
  'Intl.ListFormat',
  'Intl.Locale',
  'Intl.PluralRules',
  'Intl.RelativeTimeFormat',
  'Intl.Segmenter',
  'Promise.try',
  'Promise.withResolvers',
  'RegExp.escape',
  'WebAssembly',
]

/** A realm with the given globals and what phones know by themselves. */
export function createRealm(globals = {}) {
  const context = vm.createContext(globals)
  for (const name of unknown) vm.runInContext(`delete ${name}`, context)
  return context
}
