/** A node of Babel's syntax tree; only some kinds are looked into. */
interface Node {
  type: string
  // biome-ignore lint/suspicious/noExplicitAny: each kind has fields of its own
  [field: string]: any
}

interface Path {
  node: Node
  buildCodeFrameError: (text: string) => Error
}

/** The components that a file declares as plain functions, by name. */
function components(program: Node): [name: string, made: Node][] {
  const declarations = program.body.map((statement: Node) => statement.declaration ?? statement)
  const functions: [string, Node][] = declarations.flatMap((declaration: Node) => {
    if (declaration.type === 'FunctionDeclaration') return [[declaration.id?.name, declaration]]
    return (declaration.declarations ?? []).map(({ id, init }: Node) => [id.name, init])
  })
  return functions.filter(([name, made]) => /^[A-Z]/.test(name) && /^(Arrow)?Function/.test(made?.type))
}

/** The names that a component takes out of its props; undefined when it may use others. */
function propNames({ params: [first] }: Node): string[] | undefined {
  if (!first || first.name?.startsWith('_')) return []
  const names = first.properties?.map((property: Node) => property.key?.name)
  return names?.includes(undefined) ? undefined : names
}

/**
 * For Babel: a component that is a plain function has the props that its parameter names. Vue wants them in a list, or
 * the root element would get the component's listeners as well.
 */
export function functionProps({ types: t }: { types: Record<string, (...parts: unknown[]) => Node> }) {
  const assign = (name: string, names: string[]) =>
    t.expressionStatement(
      t.assignmentExpression(
        '=',
        t.memberExpression(t.identifier(name), t.identifier('props')),
        t.arrayExpression(names.map(prop => t.stringLiteral(prop))),
      ),
    )
  return {
    name: 'function-props',
    visitor: {
      Program(path: Path) {
        const { node } = path
        for (const [name, made] of components(node)) {
          const names = propNames(made)
          if (!names) throw path.buildCodeFrameError(`${name} must name each of its props in its parameter`)
          node.body.push(assign(name, names))
        }
      },
    },
  }
}
