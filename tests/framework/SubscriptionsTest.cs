using System.Text.RegularExpressions;

namespace tests.framework;

public sealed partial class SubscriptionsTest
{
    [GeneratedRegex(@"sys\.listen\((?<call>[^;`]+);")]
    private static partial Regex listens();

    [GeneratedRegex(@"^[\w.]+, (\(\w+\))?((view|page|\w*[sS]ervice)\.)?\w+\)$")]
    private static partial Regex ownMethod();

    /// <summary>
    /// Subscriptions end with the object whose method is called. With a method of a part or of a lambda's hidden object, whoever
    /// subscribed would stay in memory and go on hearing. A listener goes together with its view and with what it has subscribed for services.
    /// </summary>
    [Fact]
    public void whoever_listens_does_so_with_a_method_of_his_own()
    {
        var calls = Directory.EnumerateFiles(Path.Combine(Project.folder, "src", "client"), "*.cs", SearchOption.AllDirectories)
            .SelectMany(static file => listens().Matches(File.ReadAllText(file)).Select(call => (file: Path.GetFileName(file), call: call.Groups["call"].Value))).ToList();
        Assert.True(calls.Count > 500);
        Assert.DoesNotContain(calls, static found => !ownMethod().IsMatch(found.call));
    }
}
