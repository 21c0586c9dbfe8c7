import stylistic from '@stylistic/eslint-plugin'
import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'
import { oldBrowsers } from './scripts/lint/oldBrowsers.js'

/** The layers of the app, from top to bottom: a file may import files of its own layer and of lower ones. */
const LAYERS = ['pages|sub', 'features', 'components', 'composables', 'utils', 'shell']

/** The areas of src/features, from top to bottom: an area may use only the areas after it in this list. */
const AREAS = [
  'mine', 'promotion', 'ownBank', 'material', 'course', 'search', 'ai', 'practice', 'paper', 'bank', 'purchase', 'video',
  'question', 'account',
]

/** Forbids some files to import certain folders. Each rule has the folders and the message that the linter shows. */
const forbid = (files, ...rules) => ({
  files: [files],
  rules: {
    'no-restricted-imports': ['error', {
      patterns: rules.map(([folders, message]) => ({ regex: `^(@/|(\\.\\./)+)(src/)?(${folders.join('|')})(/|$)`, message })),
    }],
  },
})

const layersAbove = layer => [LAYERS.slice(0, LAYERS.indexOf(layer)), `src/${layer} may not import from a higher layer.`]

const areasAbove = area => [
  AREAS.slice(0, AREAS.indexOf(area)).map(above => `(features/)?${above}`),
  `features/${area} may not use this area, which is above it in the list AREAS in eslint.config.js.`,
]

const arrows = [
  ...LAYERS.slice(1, -1).map(layer => forbid(`src/${layer}/**`, layersAbove(layer))),
  ...AREAS.slice(1).map(area => forbid(`src/features/${area}/**`, layersAbove('features'), areasAbove(area))),
  forbid('src/shell/**', layersAbove('shell'), [['api', 'config', 'manifest'], 'src/shell may not depend on exams, settings or the service.']),
  forbid('src/api/**', [[...LAYERS, 'config'], 'src/api is shared with the service, so it may not import other parts of the app.']),
  forbid('service/**', [[...LAYERS, 'config'].map(folder => `(?<=@/|src/)(${folder})`), 'The service may import only src/api.']),
]

export default ts.config(
  { ignores: ['dist', 'public', 'node_modules', 'test-results', 'playwright-report', '.data'] },
  ...ts.configs.recommended,
  ...vue.configs['flat/recommended'],
  stylistic.configs.customize({ semi: false, quotes: 'single', braceStyle: '1tbs', arrowParens: false }),
  { files: ['**/*.vue'], languageOptions: { parserOptions: { parser: ts.parser } } },
  {
    rules: {
      'vue/multi-word-component-names': 'off',
      'vue/max-attributes-per-line': ['error', { singleline: 5 }],
      'vue/singleline-html-element-content-newline': 'off',
      'vue/no-v-html': 'error',
      'vue/require-default-prop': 'off',
      'vue/html-self-closing': ['error', { html: { void: 'never' } }],
      'no-console': 'error',
      '@stylistic/list-style': 'off',
    },
  },
  ...arrows,
  { files: ['src/**', 'hybrid/**'], plugins: { app: { rules: { 'old-browsers': oldBrowsers } } }, rules: { 'app/old-browsers': 'error' } },
  { files: ['service/**', 'scripts/**', 'src/shell/log.ts', 'tests/phone.ts'], rules: { 'no-console': 'off' } },
)
