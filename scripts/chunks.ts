import { fileURLToPath } from 'node:url'
import { normalizePath, type Plugin } from 'vite'

const inSrc = (path: string) => normalizePath(fileURLToPath(new URL(`../src/${path}`, import.meta.url)))

const BUILDER = 'features/page-builder/'

/** What a usual home loads after the start, in the order in which it needs it. */
const WAVES = {
  widgets: [`${BUILDER}groups/texts.ts`, `${BUILDER}lists/widgets.ts`],
  lists: [`${BUILDER}lists/rows.ts`, `${BUILDER}UpdateBox.vue`],
}

/**
 * The bundler makes a file for each set of pages that share code, which cuts the home into dozens of tiny files.
 * This keeps the start in one file, and each later wave in two: the page builder's own code, and the parts that other pages use too.
 * It follows the home's imports alone, so new pages add nothing to these files.
 */
export function homeChunks(): Plugin {
  const chunkOf = new Map<string, string | undefined>()
  return {
    name: 'home-chunks',
    apply: 'build',
    config: () => ({
      build: {
        rolldownOptions: {
          output: {
            codeSplitting: {
              includeDependenciesRecursively: false,
              groups: [{ debugName: 'home', name: (id) => chunkOf.get(id) }],
            },
          },
        },
      },
    }),
    buildEnd(error) {
      if (error) return
      chunkOf.clear()
      /** Puts these sources and all they import into a chunk, except what an earlier call has placed. */
      const place = (sources: string[], chunk: (id: string) => string | undefined): void => {
        const ids = new Set(sources.map(inSrc))
        for (const id of ids) {
          if (chunkOf.has(id)) continue
          const { importedIds } = this.getModuleInfo(id) ?? this.error(`The build has no module ${id}`)
          chunkOf.set(id, chunk(id))
          for (const imported of importedIds) ids.add(imported)
        }
      }
      place(['main.ts'], () => undefined)
      place(['start-app.ts'], () => 'start-app')
      for (const [wave, sources] of Object.entries(WAVES)) {
        place(sources, (id) => `${id.startsWith(inSrc(BUILDER)) ? 'home' : 'parts'}-${wave}`)
      }
    },
  }
}
