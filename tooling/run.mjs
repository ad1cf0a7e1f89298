// Runs a TypeScript file of this folder: node tooling/run.mjs tooling/bench.ts
import { resolve } from 'node:path'
import { runnerImport } from 'vite'

// Importing through vite would turn builds in this process into development builds.
process.env.NODE_ENV ??= 'production'
await runnerImport(resolve(process.argv[2]))
