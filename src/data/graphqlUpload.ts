import { ApolloLink, HttpLink } from '@apollo/client'
import { awsAppsyncGraphqlendpoint } from '../services/config'

type Files = Record<string, Blob>

/** Replaces the files among an operation's variables by null, and notes where each of them stood. */
function takeFiles(value: unknown, path: string, files: Files): unknown {
  if (value instanceof Blob) {
    files[path] = value
    return null
  }
  if (!value || typeof value !== 'object') return value
  const fields = Object.entries(value).map(([name, field]) => [
    name,
    takeFiles(field, `${path}.${name}`, files),
  ])
  return Array.isArray(value) ? fields.map(([, field]) => field) : Object.fromEntries(fields)
}

const noteFiles = new ApolloLink((operation, forward) => {
  const files: Files = {}
  const variables = takeFiles(operation.variables, 'variables', files)
  if (Object.keys(files).length > 0) {
    operation.variables = variables as typeof operation.variables
    operation.setContext({ fetchOptions: { files } })
  }
  return forward(operation)
})

/** Files can't travel as JSON: they follow the operation in a form, with a map of where they belong. */
function send(url: RequestInfo | URL, { files, ...options }: RequestInit & { files?: Files } = {}) {
  if (!files) return fetch(url, options)
  const form = new FormData()
  const paths = Object.keys(files)
  form.append('operations', String(options.body))
  form.append('map', JSON.stringify(Object.fromEntries(paths.map((path, index) => [index, [path]]))))
  for (const [index, file] of Object.values(files).entries()) form.append(String(index), file)
  // the browser names the type, with the boundary between the parts
  const { 'content-type': _, ...headers } = options.headers as Record<string, string>
  return fetch(url, { ...options, headers, body: form })
}

export const uploadLink = noteFiles.concat(new HttpLink({ uri: awsAppsyncGraphqlendpoint, fetch: send }))
