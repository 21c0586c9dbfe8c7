// Forbids circular imports, including dynamic ones, and the service in the app. The other rules about folders are in eslint.config.js.
export default {
  forbidden: [
    { name: 'circle', severity: 'error', from: {}, to: { circular: true, viaOnly: { dependencyTypesNot: ['type-only'] } } },
    { name: 'service-in-app', severity: 'error', from: { path: '^src/' }, to: { path: '^service/' } },
  ],
  options: {
    includeOnly: '^(src|service)/',
    exclude: '\\.test\\.ts$',
    tsConfig: { fileName: 'tsconfig.json' },
    skipAnalysisNotInRules: true,
    tsPreCompilationDeps: true, // also reads imports of types
  },
}
