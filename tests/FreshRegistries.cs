using System.Reflection;
using System.Runtime.CompilerServices;
using Xunit.v3;

[assembly: tests.FreshRegistries]

namespace tests;

/// <summary>Whatever a test leaves in the static registries of the game is gone before the next one starts.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
public sealed class FreshRegistries : BeforeAfterTestAttribute
{
    static readonly Type[] registries = [typeof(Runtime), typeof(Setting), typeof(Config), typeof(View), typeof(LevelManager), typeof(GuideManager),
        typeof(AudioManager), typeof(BattleHelper), typeof(AssetBundleLoader), typeof(Storage), typeof(strutil), typeof(global::server.game.Now)];
    static (FieldInfo field, object? first)[] fields = [];

    [ModuleInitializer]
    internal static void remember()
    {
        Device.dataFolder = Directory.CreateTempSubdirectory("glimmer").FullName;
        fields = [.. registries.SelectMany(static type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
            .Concat([typeof(DBCPraser).GetField(nameof(DBCPraser.source))!, typeof(RuneHelper).GetField(nameof(RuneHelper.container))!,
                typeof(RelicHelper).GetField(nameof(RelicHelper.container))!,
                typeof(Network).GetField("receivers", BindingFlags.Static | BindingFlags.NonPublic)!, typeof(strutil).GetField(nameof(strutil.percent))!,
                typeof(strutil).GetField(nameof(strutil.to))!])
            .Where(static field => !field.IsLiteral).Select(static field => (field, field.GetValue(null)))];
    }

    public override void After(MethodInfo methodUnderTest, IXunitTest test)
    {
        foreach (var (field, first) in fields)
        {
            if (first is System.Collections.ICollection) first.GetType().GetMethod("Clear", [])?.Invoke(first, null);
            if (!field.IsInitOnly) field.SetValue(null, first);
        }
    }
}
