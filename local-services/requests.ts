import type { IncomingMessage } from 'node:http'

export type SentFile = { field: string; name: string; type: string; size: number; content: File }
export type Multipart = { fields: Record<string, string[]>; files: SentFile[] }

/** Names that end in [] hold lists. */
export function readQuery(search: string) {
  const query: Record<string, string | string[]> = {}
  for (const [name, value] of new URLSearchParams(search)) {
    if (!name.endsWith('[]')) query[name] = value
    else query[name] = [...(query[name] ?? []), value]
  }
  return query
}

export async function readBody(request: IncomingMessage): Promise<unknown> {
  const pieces: Buffer[] = []
  for await (const piece of request) pieces.push(piece as Buffer)
  const content = Buffer.concat(pieces)
  const type = request.headers['content-type'] ?? ''
  if (type.startsWith('multipart/form-data')) return readMultipart(content, type)
  if (!content.length) return null
  try {
    return JSON.parse(content.toString())
  } catch {
    return content.toString()
  }
}

async function readMultipart(content: Buffer<ArrayBuffer>, type: string): Promise<Multipart> {
  const form = await new Response(content, { headers: { 'content-type': type } }).formData()
  const body: Multipart = { fields: {}, files: [] }
  // the type of FormData that the phones' library declares can't be listed
  for (const [field, value] of form as unknown as Iterable<[string, string | File]>) {
    if (typeof value !== 'string') {
      body.files.push({ field, name: value.name, type: value.type, size: value.size, content: value })
    } else {
      body.fields[field] ??= []
      body.fields[field].push(value)
    }
  }
  return body
}

/** "*" is one segment, "**" any rest; both sides may be escaped. */
export function pathFits(pattern: string, path: string) {
  const expression = plain(pattern)
    .split(/(\*{1,2})/)
    .map(piece => (piece === '**' ? '.*' : piece === '*' ? '[^/]+' : RegExp.escape(piece)))
  return new RegExp(`^${expression.join('')}$`).test(plain(path))
}

function plain(path: string) {
  try {
    return decodeURIComponent(path)
  } catch {
    return path
  }
}
