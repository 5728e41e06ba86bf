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
    // The compiler tells people where an error is from its location, so the text needs no file name.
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
        var files = schemas
            .Combine(types)
            .Select((both, _) => GeneratedFile.from(both.Left, both.Right));

        context.RegisterSourceOutput(files, (output, file) =>
        {
            if (file.error is null)
                output.AddSource(file.name, SourceText.From(file.text, Encoding.UTF8));
            else
                output.ReportDiagnostic(Diagnostic.Create(faultySchema, file.error.location, file.error.message));
        });
    }
}
