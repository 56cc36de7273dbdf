// A Babel plugin for the browser build. Screens import from a kit's one entry, and the bundler would hand
// each of them, the first one too, the whole kit. This points every such import at the file that holds it.
const { readFileSync } = require('node:fs');
const path = require('node:path');

const { declareInput, dependOn } = require('./cacheInputs.cjs');

const KITS = ['@/components/ui', '@/components/work/kit'];

const entryText = (kit) => readFileSync(path.join(__dirname, '../src', kit.slice(2), 'index.ts'), 'utf8');

/** For each value that a kit's entry passes on: its file, and its name there. */
function readEntry(kit) {
  const homes = new Map();
  for (const [, names, from] of entryText(kit).matchAll(/^export \{([^}]+)\} from '([^']+)'/gm)) {
    const file = from.startsWith('.') ? path.posix.join(kit, from) : from;
    for (const entry of names.split(',')) {
      const [name, alias = name] = entry.trim().split(' as ');
      homes.set(alias, { file, name });
    }
  }
  return homes;
}

const inputName = (kit, name) => `HOME_${path.basename(kit)}_${name}`;

/** Each name's home is an input of its own, so a change to an entry rebuilds only the users of what moved. */
function declareKitHomes() {
  const entries = new Map(KITS.map((kit) => [kit, readEntry(kit)]));

  function homeOf(file, name) {
    const home = entries.get(file)?.get(name);
    return home ? homeOf(home.file, home.name) : { file, name };
  }

  for (const [kit, homes] of entries) {
    for (const name of homes.keys()) declareInput(inputName(kit, name), homeOf(kit, name));
  }
}

function directKitImports({ types }) {
  function directImport(pass, kit, { local, imported }) {
    const { file = kit, name = imported.name } = dependOn(pass, inputName(kit, imported.name)) ?? {};
    return types.importDeclaration(
      [types.importSpecifier(local, types.identifier(name))],
      types.stringLiteral(file),
    );
  }

  return {
    // Before any visitor, so that the other plugins only ever see the direct imports.
    pre({ path: program }) {
      for (const statement of program.get('body')) {
        const { source, specifiers, importKind } = statement.node;
        if (!statement.isImportDeclaration() || importKind === 'type' || !KITS.includes(source.value))
          continue;
        const values = specifiers.filter((specifier) => specifier.importKind !== 'type');
        statement.replaceWithMultiple(values.map((specifier) => directImport(this, source.value, specifier)));
      }
      program.scope.crawl();
    },
  };
}

module.exports = { declareKitHomes, directKitImports };
