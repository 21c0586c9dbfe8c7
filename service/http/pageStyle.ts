/** The style of the service's own web pages. */
export const PAGE_STYLE = `
body {
  margin: 0 auto;
  max-width: 640px;
  padding: 20px 16px 40px;
  font: 16px/1.75 system-ui, sans-serif;
  color: #333;
  background: #fff;
}

h1 {
  margin: 0 0 12px;
  font-size: 20px;
}

h2 {
  margin: 24px 0 4px;
  font-size: 17px;
}

p {
  margin: 0 0 8px;
}

textarea {
  box-sizing: border-box;
  width: 100%;
  height: 140px;
  padding: 12px;
  border: 1px solid #ddd;
  border-radius: 8px;
  font: inherit;
}

button {
  width: 100%;
  height: 44px;
  margin-top: 12px;
  border: 0;
  border-radius: 22px;
  font: inherit;
  color: #fff;
  background: var(--main, #177aea);
}

label {
  display: block;
  margin-top: 4px;
  color: #666;
  font-size: 14px;
}

input {
  display: block;
  width: 100%;
  margin-top: 4px;
  font: inherit;
}

::file-selector-button {
  margin-right: 12px;
  padding: 6px 16px;
  border: 0;
  border-radius: 18px;
  font: inherit;
  color: #0f5fb8;
  background: #e2eafd;
}

button:disabled {
  opacity: 0.5;
}

output {
  display: block;
  margin-top: 12px;
  color: #c93400;
  text-align: center;
}

button.quiet {
  color: #666;
  background: #f5f7f8;
}

blockquote {
  margin: 0 0 12px;
  padding: 8px 12px;
  border-radius: 8px;
  background: #f5f7f8;
}
`
