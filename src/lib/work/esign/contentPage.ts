/** A whole page around the HTML of a contract or a template. */
export const contentPage = (content: string) => `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1">
<style>
  body { margin: 0; padding: 12px; font: 15px/1.7 system-ui, sans-serif; color: #2B2B2B; overflow-wrap: break-word }
  img { max-width: 100%; height: auto }
  table { max-width: 100% }
</style>
<body>${content}</body>`;
