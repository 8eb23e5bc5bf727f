// Every page ten times over. The work is in TypeScript, because it reads the app's route table.
import { join } from 'node:path'

export default async function measure({ web, run, print }) {
  print((await run('tsx', [join(import.meta.dirname, 'visitPages.ts'), web])).trimEnd())
}
