using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace tests.framework;

/// <summary>A text with places for values, like "{0} left", must not reach the player without them: he would see a hole.</summary>
public sealed partial class TextPlacesTest(GameTables tables) : IClassFixture<GameTables>
{
    [GeneratedRegex(@"\{(\d)\}")]
    private static partial Regex places { get; }

    /// <summary>Names of values that count in hundredths.</summary>
    [GeneratedRegex("pct|percent|rate100|additional", RegexOptions.IgnoreCase)]
    private static partial Regex hundredths { get; }

    [Fact]
    public void texts_get_the_values_that_they_ask_for()
    {
        _ = tables;
        var wanted = typeof(dbc.UIText).GetFields().Select(static field => (field.Name, text: field.GetValue(DBC.text) as string ?? ""))
            .Where(static row => places.IsMatch(row.text))
            .ToDictionary(static row => row.Name, static row => 1 + places.Matches(row.text).Max(static place => place.Groups[1].Value[0] - '0'));
        string folder = Path.Combine(Project.folder, "src", "client"), built = Path.Combine(folder, "obj");
        var uses = Directory.GetFiles(folder, "*.cs", SearchOption.AllDirectories).Where(file => !file.StartsWith(built, StringComparison.Ordinal)).AsParallel()
            .SelectMany(static file => CSharpSyntaxTree.ParseText(File.ReadAllText(file), path: file).GetRoot().DescendantNodes().OfType<MemberAccessExpressionSyntax>())
            .Where(use => use.Expression.ToString() is "DBC.text" or "texts" or "text" && wanted.ContainsKey(use.Name.Identifier.Text)).ToList();
        Assert.True(uses.Count > 300, $"Only {uses.Count} texts with values are used.");
        string[] holes = [.. uses.Where(use => lacks(use, wanted[use.Name.Identifier.Text]))
            .Select(static use => $"{use} in {Path.GetFileName(use.SyntaxTree.FilePath)}({use.GetLocation().GetLineSpan().StartLinePosition.Line + 1})")];
        Assert.True(holes.Length == 0, string.Join('\n', holes));
        string[] mistaken = [.. from use in uses
                                where use.Parent is ArgumentSyntax { Parent: ArgumentListSyntax { Parent: InvocationExpressionSyntax { Expression: var called } } } && called.ToString() == "strutil.param"
                                let name = use.Name.Identifier.Text
                                let text = (string)typeof(dbc.UIText).GetField(name)!.GetValue(DBC.text)!
                                from value in ((ArgumentListSyntax)use.Parent!.Parent!).Arguments.Skip(1).Select(static (value, i) => (text: value.ToString(), i))
                                where hundredths.IsMatch(value.text) && !value.text.Contains("percentize") && !text.Contains($"{{{value.i}}}%")
                                select $"{name}: {value.text} is in percent, '{text}' says something else"];
        Assert.True(mistaken.Length == 0, string.Join('\n', mistaken));
    }

    /// <summary>What is handed to a method or variable of the client's own gets its values there.</summary>
    static bool lacks(ExpressionSyntax use, int wanted)
    {
        Microsoft.CodeAnalysis.SyntaxNode part = use;
        while (part.Parent is ConditionalExpressionSyntax or SwitchExpressionArmSyntax or SwitchExpressionSyntax or ParenthesizedExpressionSyntax or BinaryExpressionSyntax) part = part.Parent;
        return part.Parent switch
        {
            ArgumentSyntax { Parent: ArgumentListSyntax { Parent: InvocationExpressionSyntax call } list } => call.Expression.ToString() switch
            {
                "strutil.param" or "strutil.format" => !list.Arguments.Any(static value => value.Expression is CollectionExpressionSyntax) && list.Arguments.Count - 1 < wanted,
                var name => name.StartsWith("View.", StringComparison.Ordinal),
            },
            AssignmentExpressionSyntax { Left: var target } assignment => target is MemberAccessExpressionSyntax || assignment.Parent is InitializerExpressionSyntax,
            InterpolationSyntax => true,
            _ => false,
        };
    }
}
