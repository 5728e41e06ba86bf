using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;

namespace client.generator;

/// <summary>Gives the interface a field for each of its texts: "done, ready = Done" becomes two of them. A mistake is reported where the text stands.</summary>
[Generator]
public sealed class TextGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context) => context.RegisterSourceOutput(
        context.AdditionalTextsProvider.Select(static (file, cancellation) => (file.Path, fields: fields(file.Path, file.GetText(cancellation)!))),
        static (output, file) => output.AddSource($"UIText.{Path.GetFileNameWithoutExtension(file.Path)}.cs", SourceText.From(file.fields, Encoding.UTF8)));

    static string fields(string path, SourceText text)
    {
        var code = new StringBuilder("namespace dbc;\npartial class UIText\n{\n");
        bool isOurs = true;
        foreach (var line in text.Lines)
        {
            string content = line.ToString();
            // Texts of others follow under their headings.
            if (content.StartsWith("[", StringComparison.Ordinal)) isOurs = content == "[ui_text]";
            int end = content.IndexOf(" = ", StringComparison.Ordinal);
            if (isOurs && end > 0 && content[0] is not (' ' or '#'))
                code.Append($"#line {line.LineNumber + 1} \"{path}\"\npublic string {content.Substring(0, end)};\n");
        }
        return code.Append('}').ToString();
    }
}
