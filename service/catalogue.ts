export * from './content/catalogue'
