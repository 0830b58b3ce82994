import { createServices } from './server.ts'

const port = Number(process.env.PORT ?? 4010)

createServices().listen(port, '127.0.0.1', () => {
  console.log(`The services answer at http://127.0.0.1:${port}`)
})
