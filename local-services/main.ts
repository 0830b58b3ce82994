import { createServices } from './server.ts'

const port = Number(process.env.PORT ?? 4010)
/** Phones reach this computer from outside; otherwise nobody should. */
const host = process.env.HOST ?? '127.0.0.1'

createServices().listen(port, host, () => {
  console.log(`The services answer at http://${host}:${port}`)
})
