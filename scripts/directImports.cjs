// A Babel plugin for the browser build. Screens import from a kit's one entry, and staff screens call their
// requests through a facade; the bundler would hand each of them the whole kit and every subject's requests.
// This points every such use at the file that holds it.
const { readdirSync, readFileSync } = require('node:fs');
const path = require('node:path');

const { declareInput, dependOn } = require('./cacheInputs.cjs');

const KITS = ['@/components/ui', '@/components/work/kit'];
const FACADES = '@/lib/work/facades/';

const onDisk = (module) => path.join(__dirname, '../src', module.slice(2));

/** For each name that a kit's entry or a facade passes on: the file that it comes from. */
function readEntry(entry) {
  const text = readFileSync(onDisk(entry) + (KITS.includes(entry) ? '/index.ts' : '.ts'), 'utf8');
  const homes = new Map();
  for (const [, names, from] of text.matchAll(/^export \{([^}]+)\} from '([^']+)'/gm)) {
    if (names.includes(' as ')) throw new Error(`${entry} renames what it lists: ${names}`);
    const file = from.startsWith('.') ? path.posix.join(entry, from) : from;
    for (const name of names.split(',')) homes.set(name.trim(), file);
  }
  return homes;
}

const inputName = (entry, name) => `HOME_${path.basename(entry)}_${name}`;

/** Each name's home is an input of its own, so a change to an entry rebuilds only the users of what moved. */
function declareHomes() {
  const facades = readdirSync(onDisk(FACADES))
    .filter((file) => file.endsWith('Api.ts'))
    .map((file) => FACADES + path.basename(file, '.ts'));
  const entries = new Map([...KITS, ...facades].map((entry) => [entry, readEntry(entry)]));

  function homeOf(file, name) {
    const home = entries.get(file)?.get(name);
    return home ? homeOf(home, name) : file;
  }

  for (const [entry, homes] of entries) {
    for (const name of homes.keys()) declareInput(inputName(entry, name), homeOf(entry, name));
  }
}

function directImports({ types }) {
  function directImport(pass, entry, name, local) {
    const file = dependOn(pass, inputName(entry, name)) ?? entry;
    return types.importDeclaration(
      [types.importSpecifier(local, types.identifier(name))],
      types.stringLiteral(file),
    );
  }

  /** `storeApi.refunds` becomes a name of its own. A use in a type is left to be stripped with the types. */
  function facadeImports(pass, entry, namespace, scope) {
    const locals = new Map();
    for (const { parentPath: use } of scope.getBinding(namespace).referencePaths) {
      if (use.isTSQualifiedName()) continue;
      if (!use.isMemberExpression({ computed: false })) {
        throw use.buildCodeFrameError(`Name the request that is meant, as in ${namespace}.request`);
      }
      const { name } = use.node.property;
      if (!locals.has(name)) locals.set(name, scope.generateUid(name));
      use.replaceWith(types.identifier(locals.get(name)));
    }
    return [...locals].map(([name, local]) => directImport(pass, entry, name, types.identifier(local)));
  }

  return {
    // Before any visitor, so that the other plugins only ever see the direct imports.
    pre({ path: program }) {
      for (const statement of program.get('body')) {
        if (!statement.isImportDeclaration() || statement.node.importKind === 'type') continue;
        const entry = statement.node.source.value;
        if (!KITS.includes(entry) && !entry.startsWith(FACADES)) continue;
        const imports = statement.node.specifiers
          .filter(({ importKind }) => importKind !== 'type')
          .flatMap(({ local, imported }) =>
            imported
              ? directImport(this, entry, imported.name, local)
              : facadeImports(this, entry, local.name, program.scope),
          );
        statement.replaceWithMultiple(imports);
      }
      program.scope.crawl();
    },
  };
}

module.exports = { declareHomes, directImports };
