// Forbids circular imports, including dynamic ones. The rules about folders are in eslint.config.js.
export default {
  forbidden: [{ name: 'circle', severity: 'error', from: {}, to: { circular: true } }],
  options: {
    includeOnly: '^(src|service)/',
    exclude: '\\.test\\.ts$',
    tsConfig: { fileName: 'tsconfig.json' },
    skipAnalysisNotInRules: true,
  },
}
