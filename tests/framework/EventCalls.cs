using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace tests.framework;

/// <summary>Reads in the sources of the client who raises which event with which values, and which methods hear it.</summary>
sealed class EventCalls
{
    /// <param name="types">Of the values or parameters; none if only the running program knows them.</param>
    public sealed record Call(string name, ITypeSymbol[]? types, string place);

    /// <summary>A method that hands an event's name on to the bus.</summary>
    sealed record Carrier(IMethodSymbol method, int parameter, bool raises);

    readonly CSharpCompilation client;
    readonly List<Carrier> carriers = [];

    public List<Call> raised { get; } = [];
    public List<Call> heard { get; } = [];

    /// <summary>Names that stand in tables and lists, from which they may get to the bus.</summary>
    public HashSet<string> listed { get; } = [];
    /// <summary>Names that somebody is told to raise.</summary>
    public HashSet<string> handed { get; } = [];

    public EventCalls(string folder)
    {
        string[] own = [Path.Combine(folder, "bin"), Path.Combine(folder, "obj")];
        var usings = Directory.GetFiles(own[1], "client.GlobalUsings.g.cs", SearchOption.AllDirectories).Take(1);
        var files = Directory.GetFiles(folder, "*.cs", SearchOption.AllDirectories).Where(file => !own.Any(file.StartsWith)).Concat(usings);
        var libraries = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Where(static file => Path.GetFileName(file) is not ("client.dll" or "tests.dll"));
        client = CSharpCompilation.Create("client", files.AsParallel().Select(static file => CSharpSyntaxTree.ParseText(File.ReadAllText(file), path: file)),
            libraries.Select(static file => MetadataReference.CreateFromFile(file)), new(OutputKind.DynamicallyLinkedLibrary, allowUnsafe: true));
        foreach (var (call, model) in invocations(["dispatch", "listen"])) readBus(call, model);
        foreach (var (call, model) in invocations([.. carriers.Select(static carrier => carrier.method.Name)])) readCarried(call, model);
        foreach (var (name, model) in nodes<MemberAccessExpressionSyntax>(static access => access.Expression.ToString()
            .EndsWith("Event", StringComparison.Ordinal) || access.Expression.ToString().EndsWith("Notification", StringComparison.Ordinal)))
            if (model.GetConstantValue(name).Value is string known)
                if (name.Parent is not ArgumentSyntax { Parent: ArgumentListSyntax { Parent: var call } }) listed.Add(known);
                else if (call is InvocationExpressionSyntax invocation && !invocation.Expression.ToString().StartsWith("sys.", StringComparison.Ordinal)) handed.Add(known);
    }

    public static bool fits(Call raised, Call heard) => raised.types == null || heard.types == null
        || raised.types.Length == heard.types.Length && raised.types.Zip(heard.types).All(static pair => fits(pair.First, pair.Second));

    /// <summary>The bus hands over what a method wants to have, a derived object behind a general type, and the number of an enumeration.</summary>
    static bool fits(ITypeSymbol value, ITypeSymbol parameter)
    {
        if (value is ITypeParameterSymbol || parameter is ITypeParameterSymbol) return true;
        var (from, to) = (plain(value), plain(parameter));
        if (SymbolEqualityComparer.Default.Equals(from, to) || from.TypeKind == TypeKind.Enum && to.SpecialType == SpecialType.System_Int32) return true;
        if (from.IsValueType && to.IsValueType) return false;
        return isAbove(to, from) || isAbove(from, to);
    }

    static ITypeSymbol plain(ITypeSymbol type) =>
        type is INamedTypeSymbol { OriginalDefinition.SpecialType: SpecialType.System_Nullable_T } nullable ? nullable.TypeArguments[0] : type;

    static bool isAbove(ITypeSymbol above, ITypeSymbol type)
    {
        if (above.SpecialType == SpecialType.System_Object) return true;
        for (var step = type; step != null; step = step.BaseType)
            if (SymbolEqualityComparer.Default.Equals(step, above)) return true;
        return type.AllInterfaces.Any(implemented => SymbolEqualityComparer.Default.Equals(implemented, above) || implemented.MetadataName == above.MetadataName);
    }

    IEnumerable<(T node, SemanticModel model)> nodes<T>(Func<T, bool> wanted) where T : SyntaxNode =>
        from tree in client.SyntaxTrees
        let found = tree.GetRoot().DescendantNodes().OfType<T>().Where(wanted).ToList()
        where found.Count > 0
        let model = client.GetSemanticModel(tree)
        from node in found
        select (node, model);

    IEnumerable<(InvocationExpressionSyntax call, SemanticModel model)> invocations(HashSet<string> methods) => nodes<InvocationExpressionSyntax>(call =>
        call.ArgumentList.Arguments.Count > 0 && methods.Contains(call.Expression is MemberAccessExpressionSyntax access ? access.Name.Identifier.Text
            : call.Expression.ToString()));

    void readBus(InvocationExpressionSyntax call, SemanticModel model)
    {
        if (model.GetSymbolInfo(call).Symbol is not IMethodSymbol { ContainingType.Name: "sys" } method) return;
        var (name, raises) = (call.ArgumentList.Arguments[0].Expression, method.Name == "dispatch");
        var types = raises ? [.. method.TypeArguments] : parametersOf(call.ArgumentList.Arguments[1].Expression, model);
        if (model.GetSymbolInfo(name).Symbol is IParameterSymbol { ContainingSymbol: IMethodSymbol carrier } parameter) carriers.Add(new(carrier, parameter.Ordinal, raises));
        else add(name, model, types, raises);
    }

    static ITypeSymbol[]? parametersOf(ExpressionSyntax callback, SemanticModel model)
    {
        var found = model.GetSymbolInfo(callback);
        if ((found.Symbol ?? found.CandidateSymbols.FirstOrDefault()) is IMethodSymbol method) return [.. method.Parameters.Select(static parameter => parameter.Type)];
        return (model.GetTypeInfo(callback).Type as INamedTypeSymbol)?.DelegateInvokeMethod?.Parameters.Select(static parameter => parameter.Type).ToArray();
    }

    void readCarried(InvocationExpressionSyntax call, SemanticModel model)
    {
        if (model.GetSymbolInfo(call).Symbol is not IMethodSymbol method) return;
        foreach (var carrier in carriers)
            if (SymbolEqualityComparer.Default.Equals(carrier.method.OriginalDefinition, method.OriginalDefinition) && carrier.parameter < call.ArgumentList.Arguments.Count)
                add(call.ArgumentList.Arguments[carrier.parameter].Expression, model, null, carrier.raises);
    }

    void add(ExpressionSyntax name, SemanticModel model, ITypeSymbol[]? types, bool raises)
    {
        if (name is ConditionalExpressionSyntax choice)
        {
            add(choice.WhenTrue, model, types, raises);
            add(choice.WhenFalse, model, types, raises);
        }
        else if (model.GetConstantValue(name).Value is string known)
        {
            var line = name.GetLocation().GetLineSpan();
            (raises ? raised : heard).Add(new(known, types, $"{Path.GetFileName(line.Path)}({line.StartLinePosition.Line + 1})"));
        }
    }
}
