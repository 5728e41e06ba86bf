using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using module;

namespace tests.framework;

/// <summary>Whoever loses a line of a window's listener often leaves a method behind that nobody calls, and a window that hears no news.</summary>
public sealed class ListenersTest
{
    const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Nobody needs them yet, but who adds a window, a template or a lesson may.</summary>
    static readonly string[] uncalled =
    [
        "CanvasHall.block", "CanvasMain.onNoticeClick", "SceneBattle.onUnitSelected", "SceneBattle.refreshUnit", "WindowAiarena.refreshPlayer",
        "WindowGuild.showCreate", "WindowGuild.showGrift", "WindowGuild.showMember", "WindowGuild.showProfile", "WindowGuild.showRequest", "WindowGuild.showSearch",
        "WindowMonster.wasRuneDetailOpened", "WindowPretrain.getBuilder", "WindowReinforce.doAmplify", "WindowReinforce.doConvert", "WindowReinforce.getIsProcessing",
        "WindowReinforce.onReforgeDisableClick", "WindowReinforce.onReprefixDisableClick", "WindowReinforce.onResetDisableClick", "WindowReinforce.resetInfuse",
        "WindowReinforce.showArtiPowerupResult", "WindowWorldmap.focusCenter",
    ];

    [Fact]
    public void whatever_a_window_can_be_told_somebody_tells_it()
    {
        var client = typeof(ListenerBase).Assembly;
        var listeners = client.GetTypes().Where(static type => type.IsSubclassOf(typeof(ListenerBase))).ToList();
        var views = listeners.SelectMany(static listener => listener.GetFields(own)).Select(static field => field.FieldType)
            .Where(static type => type.IsSubclassOf(typeof(Component))).Distinct();
        var called = calls(client);
        string[] deaf = [.. views.SelectMany(static view => view.GetMethods(own)).Where(static method => method.IsPublic)
            .Concat(listeners.SelectMany(static listener => listener.GetMethods(own)))
            .Where(method => !method.IsVirtual && !method.IsSpecialName && !called.Contains(method.MetadataToken))
            .Select(static method => $"{method.DeclaringType!.Name}.{method.Name}")];
        Assert.True(!deaf.Except(uncalled).Any(), $"Nobody calls {string.Join(", ", deaf.Except(uncalled))}.");
        Assert.Empty(uncalled.Except(deaf));
    }

    /// <summary>The methods of a program that its own code names.</summary>
    static HashSet<int> calls(Assembly program)
    {
        const byte method = 0x06, twoBytes = 0xFE, takeMethod = 0x06, takeVirtual = 0x07;
        using var file = new PEReader(File.OpenRead(program.Location));
        var (names, found) = (file.GetMetadataReader(), new HashSet<int>());
        foreach (int place in names.MethodDefinitions.Select(one => names.GetMethodDefinition(one).RelativeVirtualAddress).Where(static place => place != 0))
        {
            byte[] code = file.GetMethodBody(place).GetILBytes()!;
            for (int i = 2; i + sizeof(int) <= code.Length; i++)
                if (code[i + sizeof(int) - 1] == method && (code[i - 1] is (byte)ILOpCode.Call or (byte)ILOpCode.Callvirt
                    || code[i - 2] == twoBytes && code[i - 1] is takeMethod or takeVirtual)) found.Add(BitConverter.ToInt32(code, i));
        }
        return found;
    }
}
