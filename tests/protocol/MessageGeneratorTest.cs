using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Text;
using protocol.generator;

namespace tests.protocol;

public sealed class MessageGeneratorTest
{
    static readonly Schema shared = new("pb_common.proto", """
        syntax = "proto2";
        package pb_common;
        enum COLOR { RED = 0; }
        message Rune { optional int32 id = 1; }
        """);

    static readonly Schema feature = new("pb_rune.proto", """
        syntax = "proto2";
        package pb_rune;
        message S_ADD {
          optional pb_common.Rune rune = 1;
        }
        """);

    [Theory]
    [InlineData("optional pb_common.Stone rune = 1;", "pb_common.Stone")]
    [InlineData("optional pb_common.Rune rune = ;", "number")]
    [InlineData("required pb_common.Rune rune = 1;", "required")]
    [InlineData("optional int32 id = 1; optional pb_common.Rune rune = 1;", "id = 1")]
    public void a_faulty_schema_is_told_by_file_and_line(string line, string word)
    {
        var faulty = new Schema("pb_rune.proto", feature.text.Replace("optional pb_common.Rune rune = 1;", line));
        var error = Assert.Single(generate(shared, faulty).GetRunResult().Diagnostics);
        Assert.Equal("pb_rune.proto", error.Location.GetLineSpan().Path);
        Assert.Equal(3, error.Location.GetLineSpan().StartLinePosition.Line);
        Assert.Contains(word, error.GetMessage());
    }

    [Theory]
    [InlineData("message S_ADD", "RUNE_S_ADD = 1; RUNE_C_SELL = 2;", "opcode.proto")]
    [InlineData("message C_SELL {} message S_ADD", "RUNE_S_ADD = 1;", "pb_rune.proto")]
    [InlineData("message C_SELL {} message S_ADD", "RUNE_S_ADD = 1; RUNE_C_SELL = 2;", null)]
    public void a_message_and_its_number_need_each_other(string messages, string numbers, string? faulty)
    {
        var opcodes = new Schema("opcode.proto", $"package op; enum OPCODE {{ NONE = 0; {numbers} }}");
        var errors = generate(shared, feature.with("message S_ADD", messages), opcodes).GetRunResult().Diagnostics;
        Assert.Equal(faulty == null ? [] : [faulty], errors.Select(static error => error.Location.GetLineSpan().Path));
        Assert.All(errors, static error => Assert.Contains("RUNE_C_SELL", error.GetMessage()));
    }

    [Fact]
    public void only_what_a_change_touches_is_written_again()
    {
        var driver = generate(shared, feature);
        Assert.Equal(1, rewritten(shared.with("optional int32 id = 1;", "optional int32 id = 1; optional bool locked = 2;")));
        Assert.Equal(0, rewritten(shared.with("message Rune", "// A comment.\nmessage Rune")));

        int rewritten(Schema changed) =>
            driver.ReplaceAdditionalText(shared, changed).RunGenerators(compilation).GetRunResult().Results[0]
                .TrackedOutputSteps.Values.SelectMany(steps => steps).SelectMany(step => step.Outputs)
                .Count(output => output.Reason is IncrementalStepRunReason.Modified or IncrementalStepRunReason.New);
    }

    static readonly CSharpCompilation compilation = CSharpCompilation.Create("messages");

    static GeneratorDriver generate(params ImmutableArray<AdditionalText> schemas) =>
        CSharpGeneratorDriver.Create([new MessageGenerator().AsSourceGenerator()], schemas,
            driverOptions: new(IncrementalGeneratorOutputKind.None, trackIncrementalGeneratorSteps: true)).RunGenerators(compilation);

    sealed class Schema(string path, string text) : AdditionalText
    {
        public readonly string text = text;
        public override string Path => path;
        public override SourceText GetText(CancellationToken cancellation = default) => SourceText.From(text);
        public Schema with(string old, string replacement) => new(path, text.Replace(old, replacement));
    }
}
