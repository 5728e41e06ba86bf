using runtime.monster;
using runtime.relic;
using runtime.rune;

namespace module.service;

/// <summary>
/// The server names all that a monster wears. What is new or gone moves out of the bags of runes and relics or back. Gear that
/// another monster has taken over meanwhile stays there: its message may come first.
/// </summary>
public sealed partial class MonsterService
{
    static void updateRuneDict(Monster monster, IReadOnlyList<int> runeIds)
    {
        var before = monster.runes.Values.OfType<Rune>().ToList();
        monster.updateRuneIds(runeIds);
        var now = monster.runes.Values;
        foreach (var rune in before)
            if (!now.Contains(rune)) takeOff(monster, rune);
        foreach (var rune in now)
        {
            if (rune == null || before.Contains(rune)) continue;
            rune.equipMonster = monster.id;
            Runtime.rune.bag.remove(rune.id);
            sys.dispatch(RuneNotification.UPDATE, rune);
        }
    }

    static void updateRelicDict(Monster monster, IReadOnlyList<int> relicIds)
    {
        var before = monster.relics.Values.OfType<Relic>().ToList();
        monster.updateRelicIds(relicIds);
        var now = monster.relics.Values;
        foreach (var relic in before)
            if (!now.Contains(relic)) takeOff(monster, relic);
        foreach (var relic in now)
        {
            if (relic == null || before.Contains(relic)) continue;
            relic.equipMonster = monster.id;
            Runtime.relic.bag.remove(relic.id);
            sys.dispatch(RelicNotification.UPDATE, relic);
        }
    }

    static void takeOff(Monster monster, Rune rune)
    {
        if (rune.equipMonster != monster.id || Runtime.rune.all.get(rune.id) != rune) return;
        Runtime.rune.bag.add(rune);
        sys.dispatch(RuneNotification.UPDATE, rune);
    }

    static void takeOff(Monster monster, Relic relic)
    {
        if (relic.equipMonster != monster.id || Runtime.relic.all.get(relic.id) != relic) return;
        Runtime.relic.bag.add(relic);
        sys.dispatch(RelicNotification.UPDATE, relic);
    }

    /// <summary>A monster that goes leaves its gear.</summary>
    static void undress(Monster monster)
    {
        foreach (var rune in monster.runes.Values.OfType<Rune>()) takeOff(monster, rune);
        foreach (var relic in monster.relics.Values.OfType<Relic>()) takeOff(monster, relic);
    }
}
