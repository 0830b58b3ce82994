// The notices of the packages that the bundles hold, as their source maps tell: `licenses.mjs FOLDER…` fails when the
// app lacks one, and with `--write` it writes them anew. `npm test` asks the bundles that it builds anyway.
import { readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { parseArgs } from 'node:util'

const FILE = 'src/features/account/licenses/notices.json'
const { values, positionals } = parseArgs({ options: { write: { type: 'boolean' } }, allowPositionals: true })
const read = (...path) => readFileSync(join(...path), 'utf8')

const sourcesOf = ({ sources, sections }) => sources ?? sections.flatMap(({ map }) => sourcesOf(map))

function packagesIn(bundle) {
  const maps = readdirSync(bundle, { recursive: true }).filter(name => name.endsWith('.js.map'))
  if (maps.length === 0) throw new Error(`${bundle} was built without --source-maps`)
  return maps
    .flatMap(name => sourcesOf(JSON.parse(read(bundle, name))))
    .flatMap(source => source.match(/node_modules\/(?:.*\/node_modules\/)?(?:@[^/]+\/)?[^/]+/) ?? [])
}

/** The files are wrapped for terminals; a phone breaks the lines itself. */
const unwrap = text =>
  text
    .trim()
    .split(/\n\s*\n/)
    .map(paragraph => paragraph.trim().replace(/\s+/g, ' '))
    .join('\n\n')

/** A package that brings no text of its licence is listed with the licence's name. */
function noticeOf(folder) {
  const { name, license, author } = JSON.parse(read(folder, 'package.json'))
  const texts = readdirSync(folder, { withFileTypes: true })
    .filter(entry => entry.isFile() && /^(licen[sc]e|notice|copying)/i.test(entry.name))
    .map(entry => entry.name)
    .sort()
    .map(file => unwrap(read(folder, file)))
  if (texts.length > 0) return { name, notice: texts.join('\n\n') }
  if (!license) throw new Error(`${name} names no licence`)
  return { name, notice: `License: ${license}${author ? `\nAuthor: ${author.name ?? author}` : ''}` }
}

const bundled = [...new Set(positionals.flatMap(packagesIn))].sort().map(noticeOf)

if (values.write) {
  // a text that many packages share stands once, under all their names
  const notices = [...Map.groupBy(bundled, ({ notice }) => notice)].map(([notice, packages]) => [
    [...new Set(packages.map(({ name }) => name))].join(', '),
    notice,
  ])
  writeFileSync(FILE, `${JSON.stringify(Object.fromEntries(notices), null, 2)}\n`)
  console.log(`${FILE}: ${bundled.length} packages`)
} else {
  const listed = Object.entries(JSON.parse(read(FILE)))
  const missing = bundled.filter(
    ({ name, notice }) =>
      !listed.some(([names, text]) => text === notice && names.split(', ').includes(name)),
  )
  if (missing.length > 0) {
    const names = missing.map(({ name }) => name).join(', ')
    console.error(`The app doesn't show the present licence of ${names}. Run \`npm run licenses\`.`)
    process.exit(1)
  }
}
