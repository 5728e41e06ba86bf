using System.Reflection;
using System.Runtime.CompilerServices;
using System.Security.Cryptography;
using System.Text;
using protocol;
using protocol.generator;
using server.game;
using server.modules.social;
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

    /// <summary>Players have records with these names and numbers. stored.txt knows them, and grows by a line for each new one.</summary>
    [Fact]
    public void whatever_is_stored_keeps_its_names_and_numbers()
    {
        List<string> found =
        [
            .. fields(), .. Kinds.all.Select(static kind => $"Kinds.{Kinds.of(kind)} = {kind}"), .. values(typeof(TieKind)), .. values(typeof(WALKTHROUGH_TYPE)),
            .. steps(), .. settings(),
        ];
        string[] known = File.ReadAllLines(Path.Combine(Project.folder, "tests/server/stored.txt"));
        Assert.True(!known.Except(found).Any(), $"Players have: {string.Join(", ", known.Except(found))}");
        Assert.True(!found.Except(known).Any(), $"New lines for stored.txt:\n{string.Join('\n', found.Except(known).Order(StringComparer.Ordinal))}");
    }

    static List<string> fields()
    {
        var schemas = Directory.GetFiles(Path.Combine(Project.folder, "src/protocol/schemas"), "*.proto").Select(static path => Schema.read(path, File.ReadAllText(path))).ToList();
        var index = new TypeIndex(schemas.SelectMany(static schema => schema.declaredTypes));
        var messages = schemas.SelectMany(static schema => schema.messages).SelectMany(withInner).ToDictionary(static message => message.fullName);
        var enums = schemas.SelectMany(static schema => schema.enums).Concat(messages.Values.SelectMany(static message => message.enums)).ToDictionary(static type => type.fullName);
        var (met, numbers) = (new HashSet<string>(), new List<string>());
        foreach (var kind in Kinds.all) visit(kind.FullName!);
        return numbers;

        void visit(string type)
        {
            if (!met.Add(type)) return;
            if (enums.TryGetValue(type, out var choice))
                numbers.AddRange(choice.values.Where(value => !isEnd(value.name, choice.values[^1].name)).Select(value => $"{type}.{value.name} = {value.value}"));
            else foreach (var field in messages[type].fields)
            {
                numbers.Add($"{type}.{field.name} = {field.number}");
                if (index.find(field) is { } inner) visit(inner.fullName);
            }
        }
    }

    static IEnumerable<string> values(Type choice)
    {
        string[] names = Enum.GetNames(choice);
        return names.Where(name => !isEnd(name, names[^1])).Select(name => $"{choice}.{name} = {Convert.ToInt64(Enum.Parse(choice, name))}");
    }

    /// <summary>Old files have been through them as they were.</summary>
    static IEnumerable<string> steps() =>
        Store.steps.Select(static (step, version) => $"Store.steps.{version} = {Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(step)))[..16]}");

    /// <summary>They are kept as texts under the names of their classes, with the names of their fields.</summary>
    static List<string> settings()
    {
        var (met, found) = (new HashSet<Type>(), new List<string>());
        var entry = typeof(StoredSetting).GetProperty("entry", BindingFlags.Instance | BindingFlags.NonPublic)!;
        foreach (var setting in typeof(StoredSetting).Assembly.GetTypes().Where(static type => type.IsAssignableTo(typeof(StoredSetting)) && !type.IsAbstract))
            visit(setting, (string)entry.GetValue(RuntimeHelpers.GetUninitializedObject(setting))!);
        return found;

        string visit(Type type, string name)
        {
            var form = Json.options.GetTypeInfo(type);
            if (form.ElementType is { } element) return visit(element, element.ToString()) + "[]";
            if (!met.Add(type)) return name;
            if (type.IsEnum) found.AddRange(values(type));
            foreach (var field in form.Properties) found.Add($"{name}.{field.Name} = {visit(field.PropertyType, field.PropertyType.ToString())}");
            return name;
        }
    }

    /// <summary>It moves on with each new value, and nobody stores it.</summary>
    static bool isEnd(string name, string last) => name == last && (name.EndsWith("_END", StringComparison.Ordinal) || name.EndsWith("_MAX", StringComparison.Ordinal));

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
