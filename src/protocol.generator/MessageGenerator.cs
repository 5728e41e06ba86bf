using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;

namespace protocol.generator;

/// <summary>
/// Turns each schema into the message classes of its namespace. A file is written again only when it changed itself or
/// when a type was declared, removed or changed its values somewhere.
/// </summary>
[Generator]
public sealed class MessageGenerator : IIncrementalGenerator
{
    // The compiler adds file and line from the location.
    static readonly DiagnosticDescriptor faultySchema =
        new("PROTO1", "Faulty schema", "{0}", "Protocol", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var schemas = context.AdditionalTextsProvider
            .Where(file => file.Path.EndsWith(".proto", StringComparison.Ordinal))
            .Select((file, cancellation) => Schema.read(file.Path, file.GetText(cancellation)!.ToString()));
        var types = schemas
            .SelectMany((schema, _) => schema.declaredTypes)
            .Collect()
            .Select((declared, _) => new TypeIndex(declared));
        var errors = schemas
            .Collect()
            .Combine(types)
            .SelectMany((all, _) => Schema.errors(all.Left, all.Right));
        var allSound = errors.Collect().Select((found, _) => found.IsEmpty);
        var files = schemas
            .Combine(types)
            .Combine(allSound)
            .Select((all, _) => GeneratedFile.from(all.Left.Left, all.Left.Right, withMessages: all.Right));

        context.RegisterSourceOutput(errors, (output, error) =>
            output.ReportDiagnostic(Diagnostic.Create(faultySchema, error.location, error.message)));
        context.RegisterSourceOutput(files, (output, file) =>
            output.AddSource(file.name, SourceText.From(file.text, Encoding.UTF8)));
    }
}
