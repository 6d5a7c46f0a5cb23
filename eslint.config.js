/*
 * Sets the lint rules of the app in ESLint's flat form, where a later entry replaces the options
 * of the same rule for files that both match. `layers` gives each source folder its own import
 * ban, `tooNew` and `lazyLoading` hold syntax selectors, and the exported list puts them together.
 * The order of that list therefore decides which options win.
 */
import prettier from 'eslint-config-prettier'
import vue from 'eslint-plugin-vue'
import { defineConfig } from 'eslint/config'
import ts from 'typescript-eslint'

/** What each layer of the app may not import: the house is built from the bottom up. */
const layers = ['lazy', 'texts', 'records', 'phone', 'runtime', 'shell', 'components', 'features', 'packages']
/**
 * `layers` runs from bottom to top, so a folder may not import those after it, nor `launch` and
 * `mall`. For `runtime` that bans shell, components, features, packages, launch and mall:
 * `@/features/x` and `../features/x` fail, `@/phone/x` passes. A new layer must stand at its
 * height in the array. The globs do not overlap, so no entry replaces another's ban.
 */
const upward = layers.map((layer, i) => ({
  files: [`src/${layer}/**/*.{ts,vue}`],
  rules: {
    'no-restricted-imports': [
      'error',
      {
        patterns: [
          {
            // By alias or by a relative path.
            regex: `^(@/|@(?=mall)|(\\./)?(\\.\\./)+(src/)?)(${[...layers.slice(i + 1), 'launch', 'mall'].join('|')})(/|$)`,
            message: `${layer} does not know what stands above it.`,
          },
        ],
      },
    ],
  },
}))

/** A file may not come; `src/lazy` then says so and offers another try. */
const lazyLoading = [
  {
    selector: "Identifier[name='defineAsyncComponent']",
    message: 'Use lazyComponent of @/lazy.',
  },
  {
    selector:
      ':matches(AwaitExpression, UnaryExpression, ExpressionStatement) > ImportExpression, :matches(UnaryExpression, ExpressionStatement) > CallExpression > MemberExpression > ImportExpression',
    message: 'Pass `() => import(…)` to loadCode, tryLoad or lazyComponent of @/lazy.',
  },
]

/** The app runs from iOS 15.4 and Chrome 97. What came after ES2023 already fails the type check. */
const tooNew = [
  'MemberExpression[property.name=/^(toSorted|toReversed|toSpliced|with|canParse|randomUUID|throwIfAborted|checkVisibility|requestSubmit|showPicker|showPopover|roundRect|userActivation)$/]',
  'MemberExpression[object.name=/^(AbortSignal|Response|URL)$/][property.name=/^(timeout|any|json|parse)$/]',
  ':matches(CallExpression, NewExpression)[callee.name=/^(structuredClone|requestIdleCallback|OffscreenCanvas|CompressionStream)$/]',
  'Literal[regex.pattern=/[(][?]<[=!]/]',
].map((selector) => ({ selector, message: 'iOS 15.4 or Chrome 97 lacks this.' }))

export default defineConfig(
  { ignores: ['dist', 'node_modules'] },
  ts.configs.recommended,
  vue.configs['flat/recommended'],
  {
    files: ['**/*.vue'],
    languageOptions: { parserOptions: { parser: ts.parser } },
  },
  {
    rules: {
      'vue/multi-word-component-names': 'off',
      'vue/no-v-html': 'error',
      'vue/no-mutating-props': ['error', { shallowOnly: true }],
      'vue/no-restricted-syntax': [
        'error',
        {
          selector: 'VElement[name=template] VText[value=/[\\u3000-\\u303f\\uff00-\\uffef]/]',
          message: 'Chinese marks belong into the texts',
        },
      ],
      'vue/require-default-prop': 'off',
      'vue/prop-name-casing': 'off',
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_' }],
      'no-restricted-globals': ['error', 'localStorage', 'sessionStorage'],
    },
  },
  { files: ['src/phone/**'], rules: { 'no-restricted-globals': 'off' } },
  { files: ['tests/**', 'scripts/**'], rules: { 'no-restricted-globals': 'off' } },
  { files: ['src/**/*.{ts,vue}'], rules: { 'no-restricted-syntax': ['error', ...tooNew] } },
  {
    files: ['src/*/**/*.{ts,vue}'],
    ignores: ['src/lazy/**'],
    rules: { 'no-restricted-syntax': ['error', ...tooNew, ...lazyLoading] },
  },
  ...upward,
  prettier,
)
