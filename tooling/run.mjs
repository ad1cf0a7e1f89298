// Runs a TypeScript file of this folder: node tooling/run.mjs tooling/bench.ts
import { resolve } from 'node:path'
import { runnerImport } from 'vite'

await runnerImport(resolve(process.argv[2]))
