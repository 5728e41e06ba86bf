using System.Reflection;
using protocol;
using protocol.generator;
using server.game;
using server.store;

namespace tests.server;

public sealed class KindsTest
{
    /// <summary>Some are stored so rarely that nobody would notice before it happens to a player.</summary>
    [Fact]
    public void whatever_is_stored_has_a_name()
    {
        var called = genericCalls(typeof(Owner).Module).Where(static call => call.DeclaringType == typeof(Owner)).Select(static call => call.GetGenericArguments()[0]).Distinct().ToList();
        Assert.InRange(called.Count, 50, int.MaxValue);
        Assert.All(called, static kind => Kinds.of(kind));
        Assert.Throws<InvalidOperationException>(static () => Kinds.of<pb_login.C_LOGIN>());
    }

    /// <summary>Players have records with these numbers. stored.txt knows them, and grows by a line for each new field.</summary>
    [Fact]
    public void whatever_is_stored_keeps_its_numbers()
    {
        var schemas = Directory.GetFiles(Path.Combine(Project.folder, "src/protocol/schemas"), "*.proto").Select(static path => Schema.read(path, File.ReadAllText(path))).ToList();
        var index = new TypeIndex(schemas.SelectMany(static schema => schema.declaredTypes));
        var messages = schemas.SelectMany(static schema => schema.messages).SelectMany(withInner).ToDictionary(static message => message.fullName);
        var enums = schemas.SelectMany(static schema => schema.enums).Concat(messages.Values.SelectMany(static message => message.enums)).ToDictionary(static type => type.fullName);
        var (met, numbers) = (new HashSet<string>(), new List<string>());
        foreach (var kind in Kinds.all) visit(kind.FullName!);
        string[] known = File.ReadAllLines(Path.Combine(Project.folder, "tests/server/stored.txt"));
        Assert.True(!known.Except(numbers).Any(), $"Old records have: {string.Join(", ", known.Except(numbers))}");
        Assert.True(!numbers.Except(known).Any(), $"New lines for stored.txt:\n{string.Join('\n', numbers.Except(known).Order(StringComparer.Ordinal))}");

        void visit(string type)
        {
            if (!met.Add(type)) return;
            if (enums.TryGetValue(type, out var choice)) numbers.AddRange(choice.values.Where(value => !isEnd(choice, value.name)).Select(value => $"{type}.{value.name} = {value.value}"));
            else foreach (var field in messages[type].fields)
            {
                numbers.Add($"{type}.{field.name} = {field.number}");
                if (index.find(field) is { } inner) visit(inner.fullName);
            }
        }
    }

    /// <summary>It moves on with each new value, and nobody stores it.</summary>
    static bool isEnd(EnumType type, string name) => name == type.values[^1].name && (name.EndsWith("_END", StringComparison.Ordinal) || name.EndsWith("_MAX", StringComparison.Ordinal));

    static IEnumerable<MessageType> withInner(MessageType message) => message.messages.SelectMany(withInner).Append(message);

    static IEnumerable<MethodInfo> genericCalls(Module module)
    {
        const int firstRow = 0x2B000001;
        for (int row = firstRow; ; row++)
        {
            MethodBase? method = null;
            try
            {
                method = module.ResolveMethod(row);
            }
            catch (ArgumentOutOfRangeException)
            {
                yield break;
            }
            catch (ArgumentException)
            {
                // A call within a generic method, which says nothing about a kind.
            }
            if (method is MethodInfo call) yield return call;
        }
    }
}
