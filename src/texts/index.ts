import { reactive, shallowReactive } from 'vue'
import { loadCode, missingEverywhere, tryLoad } from '@/lazy'

/**
 * All sections. Each English file, which has the type of its Chinese one, adds its section with
 * `declare module '@/texts'`: a section cannot be used until it exists in both languages.
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface Texts {}

export type Locale = 'zh' | 'en'
type Section = keyof Texts
/** `section` or `section.page`: what `useTexts` takes. */
export type TextGroup = Section | { [S in Section]: `${S}.${keyof Texts[S] & string}` }[Section]
export type TextsOf<G extends TextGroup> = G extends `${infer S extends Section}.${infer P}`
  ? Texts[S][P & keyof Texts[S]]
  : G extends Section
    ? Texts[G]
    : never

const files = import.meta.glob<{ default: object }>(['./zh/*.ts', './en/*.ts'])

const state = reactive<{ locale: Locale }>({ locale: 'zh' })
const loaded = shallowReactive(new Map<string, object>())
const loading = new Map<string, Promise<void>>()

export function currentLocale(): Locale {
  return state.locale
}

function hasSection(name: string): boolean {
  return `./zh/${name}.ts` in files
}

function loadFile(locale: Locale, section: string): Promise<void> {
  const path = `./${locale}/${section}.ts`
  const file = files[path]
  if (!file || loaded.has(path)) return Promise.resolve()
  let running = loading.get(path)
  if (!running) {
    running = tryLoad(file).then((module) => {
      loading.delete(path)
      if (module) loaded.set(path, module.default)
    })
    loading.set(path, running)
  }
  return running
}

/**
 * Fetches sections in the language in use; false when one cannot be had. Sections that do not exist are passed
 * over.
 */
export async function loadSections(...sections: string[]): Promise<boolean> {
  await Promise.all(sections.map((section) => loadFile(state.locale, section)))
  return sections.every((section) => !hasSection(section) || loaded.has(`./${state.locale}/${section}.ts`))
}

/** Loads the sections that a tap needs, offering another try; false when the user declines. */
export async function needSections(...sections: string[]): Promise<boolean> {
  return (await loadCode(async () => (await loadSections(...sections)) || undefined)) ?? false
}

/** Sections that are on screen as empty texts. */
const missing = new Set<string>()

async function loadMissing(): Promise<boolean> {
  const sections = [...missing]
  const came = await loadSections(...sections)
  if (came) {
    for (const section of sections) missing.delete(section)
    missingEverywhere.delete(loadMissing)
  } else missingEverywhere.add(loadMissing)
  return came
}

/**
 * Switches every text at once: what is on screen is fetched in the new language first. False when that cannot be
 * had: then the language stays.
 */
export async function setTextLocale(locale: Locale): Promise<boolean> {
  const sections = new Set(['common', ...[...loaded.keys()].map((path) => path.slice(5, -3))])
  await Promise.all([...sections].map((section) => loadFile(locale, section)))
  if (!loaded.has(`./${locale}/common.ts`)) return false
  state.locale = locale
  document.documentElement.lang = locale === 'en' ? 'en' : 'zh-CN'
  return true
}

function find(key: string): unknown {
  const [section = '', ...rest] = key.split('.')
  let at: unknown = loaded.get(`./${state.locale}/${section}.ts`)
  if (!at) return undefined
  for (const name of rest)
    at = at && typeof at === 'object' ? (at as Record<string, unknown>)[name] : undefined
  return at
}

/** The title among a page's own texts (`goods.goods_detail`), or nothing. */
export function pageTitle(page: string): string {
  const found = find(`${page}.page_title`)
  return typeof found === 'string' ? found : ''
}

function reader(path: string): object {
  return new Proxy(
    {},
    {
      get(_, name) {
        if (typeof name !== 'string' || name.startsWith('__v_')) return undefined
        const key = `${path}.${name}`
        const found = find(key)
        if (typeof found === 'string') return found
        if (found && typeof found === 'object') return reader(key)
        const section = key.slice(0, key.indexOf('.'))
        if (hasSection(section) && !loaded.has(`./${state.locale}/${section}.ts`)) {
          if (!missing.has(section)) {
            missing.add(section)
            void loadMissing()
          }
          return ''
        }
        return key
      },
    },
  )
}

/**
 * Texts of a group, always in the language in use: `const t = useTexts('goods.goods_detail')`, then
 * `t.page_title`. A group whose file is still on its way reads as empty texts and fills itself.
 */
export function useTexts<G extends TextGroup>(group: G): TextsOf<G> {
  const texts = readers.get(group) ?? reader(group)
  readers.set(group, texts)
  return texts as TextsOf<G>
}

const readers = new Map<string, object>()

/** Puts values into a text: `:name` once each, `-+name+-` wherever it stands. */
export function fill(text: string, values: Record<string, string | number>): string {
  for (const [name, value] of Object.entries(values)) {
    text = text.replaceAll(`-+${name}+-`, () => String(value)).replace(`:${name}`, () => String(value))
  }
  return text
}
